import type { SkuRow } from '@/api/sellerGoods'
import type { NumberField, TextField } from '../component/AddGoodsItem/fields'

const price = { max: 999999, precision: 2 }
const size = { min: 0.001, max: 999999, precision: 3 }

/** Form fields that are filled in once for goods without specs, otherwise for each combination of specs, such as "red, XL". */
const columns = {
  marketPrice: { label: '市场价', ...price },
  productPrice: { label: '价格', require: true, min: 0.01, ...price, placeholder: '请输入价格,商品价格须低于市场价' },
  costPrice: { label: '成本价', require: true, min: 0.01, ...price },
  productStock: { label: '库存', require: true, min: 0.01, max: 99999999, precision: 0 },
  weight: { label: '重量(KG)', ...size, placeholder: '请输入重量' },
  length: { label: '长(CM)', ...size, placeholder: '请输入长' },
  width: { label: '宽(CM)', ...size, placeholder: '请输入宽' },
  height: { label: '高(CM)', ...size, placeholder: '请输入高' },
  productStockWarning: { label: '预警值', max: 300, precision: 0 },
  productCode: { label: '货号' },
  barCode: { label: '条形码', desc: '虚拟商品无需填写' },
}
export type ProductKey = keyof typeof columns
export const productKeys = Object.keys(columns) as ProductKey[]

/** Values of a new spec combination. */
export const newProduct: Pick<SkuRow, ProductKey> = {
  marketPrice: '', productPrice: '', costPrice: '', productStock: '', weight: 1, length: 1, width: 1, height: 1, productStockWarning: '', productCode: '', barCode: '',
}

/** Empty form rows for these fields. */
export const productRows = () => Object.fromEntries(productKeys.map((key) =>
  [key, { type: 'precision' in columns[key] ? 'inputdigit' : 'input', key, value: '', ...columns[key] }])) as Record<ProductKey, NumberField | TextField>
