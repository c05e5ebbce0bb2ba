/** A province, city or district. The list contains only some of the country's regions, with their real codes. */
export interface Region { regionCode: string, regionName: string, children: Region[] }

/** The city of the same-city stores, and its centre. */
export const demoCity = { name: '杭州市', adcode: '330100', longitude: 120.155, latitude: 30.274 }

/** One text per province. Each line is a city: its code and name, then its districts, each with the last two digits of its code. */
const tables = [
  `330000 浙江省
330100 杭州市 02上城区 05拱墅区 06西湖区 08滨江区 09萧山区 10余杭区 11富阳区 12临安区 13临平区 14钱塘区 22桐庐县 27淳安县 82建德市
330200 宁波市 03海曙区 05江北区 06北仑区 11镇海区 12鄞州区 13奉化区 25象山县 26宁海县 81余姚市 82慈溪市
330300 温州市 02鹿城区 03龙湾区 04瓯海区 05洞头区 24永嘉县 26平阳县 27苍南县 28文成县 29泰顺县 81瑞安市 82乐清市 83龙港市
330400 嘉兴市 02南湖区 11秀洲区 21嘉善县 24海盐县 81海宁市 82平湖市 83桐乡市
330500 湖州市 02吴兴区 03南浔区 21德清县 22长兴县 23安吉县
330600 绍兴市 02越城区 03柯桥区 04上虞区 24新昌县 81诸暨市 83嵊州市
330700 金华市 02婺城区 03金东区 23武义县 26浦江县 27磐安县 81兰溪市 82义乌市 83东阳市 84永康市
330800 衢州市 02柯城区 03衢江区 22常山县 24开化县 25龙游县 81江山市
330900 舟山市 02定海区 03普陀区 21岱山县 22嵊泗县
331000 台州市 02椒江区 03黄岩区 04路桥区 22三门县 23天台县 24仙居县 81温岭市 82临海市 83玉环市
331100 丽水市 02莲都区 21青田县 22缙云县 23遂昌县 24松阳县 25云和县 26庆元县 27景宁畲族自治县 81龙泉市`,
  `110000 北京市
110100 北京市 01东城区 02西城区 05朝阳区 06丰台区 07石景山区 08海淀区 09门头沟区 11房山区 12通州区 13顺义区 14昌平区 15大兴区 16怀柔区 17平谷区 18密云区 19延庆区`,
  `310000 上海市
310100 上海市 01黄浦区 04徐汇区 05长宁区 06静安区 07普陀区 09虹口区 10杨浦区 12闵行区 13宝山区 14嘉定区 15浦东新区 16金山区 17松江区 18青浦区 20奉贤区 51崇明区`,
  `320000 江苏省
320100 南京市 02玄武区 04秦淮区 05建邺区 06鼓楼区 11浦口区 13栖霞区 14雨花台区 15江宁区 16六合区 17溧水区 18高淳区
320200 无锡市 05锡山区 06惠山区 11滨湖区 13梁溪区 14新吴区 81江阴市 82宜兴市
320500 苏州市 05虎丘区 06吴中区 07相城区 08姑苏区 09吴江区 81常熟市 82张家港市 83昆山市 85太仓市`,
  `440000 广东省
440100 广州市 03荔湾区 04越秀区 05海珠区 06天河区 11白云区 12黄埔区 13番禺区 14花都区 15南沙区 17从化区 18增城区
440300 深圳市 03罗湖区 04福田区 05南山区 06宝安区 07龙岗区 08盐田区 09龙华区 10坪山区 11光明区`,
  // A province without cities.
  '810000 香港特别行政区',
]

/** Extends a six-digit region code to twelve digits, as cities and districts have them. */
const long = (code: string) => `${code}000000`

const city = (line: string): Region => {
  const [code, regionName, ...districts] = line.split(' ')
  return {
    regionCode: long(code),
    regionName,
    children: districts.map((text) => ({ regionCode: long(code.slice(0, 4) + text.slice(0, 2)), regionName: text.slice(2), children: [] })),
  }
}

export const regions: Region[] = tables.map((table) => {
  const [head, ...cities] = table.split('\n')
  const [regionCode, regionName] = head.split(' ')
  return { regionCode, regionName, children: cities.map(city) }
})

const initials: Record<string, string> = {
  杭: 'H', 宁: 'N', 温: 'W', 嘉: 'J', 湖: 'H', 绍: 'S', 金: 'J', 衢: 'Q', 舟: 'Z', 台: 'T', 丽: 'L',
  北: 'B', 上: 'S', 南: 'N', 无: 'W', 苏: 'S', 广: 'G', 深: 'S',
}

/** The cities by initial letter. */
export const cityList = () => {
  const names = regions.flatMap((province) => province.children.map((row) => row.regionName))
  return [...new Set(Object.values(initials))].sort().map((cityInitial) => ({
    cityInitial,
    cityList: names.filter((name) => initials[name[0]] === cityInitial).map((cityName) => ({ cityName })),
  }))
}

/** A region's name path, such as 浙江省杭州市西湖区, by the six-digit code of a district. */
export function regionPath(adcode: string): string {
  const province = regions.find((row) => row.regionCode === `${adcode.slice(0, 2)}0000`)
  const town = province?.children.find((row) => row.regionCode === long(`${adcode.slice(0, 4)}00`))
  const district = town?.children.find((row) => row.regionCode === long(adcode))
  return [province, town, district].map((row) => row?.regionName ?? '').join('')
}
