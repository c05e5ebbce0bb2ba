/** Default colours, used where the mall has set none. */
export const diyStyle_obj: Record<string, string> = {
  '--color_main': '#58c144',
  '--color_main_bg': 'linear-gradient(90deg, rgba(88,193,68,.75), #58c144)',
  '--color_main_bg_zero': 'linear-gradient(0deg, rgba(88,193,68,.7), #58c144)',
  '--color_price': '#ea1818',
  '--color_vice': '#fc801c',
  '--color_vice_bg': 'linear-gradient(90deg, rgba(252,128,28,.75), #fc801c)',
  '--color_halo': 'rgba(88,193,68,0.1)',
  '--color_main_chat_bg': 'linear-gradient(90deg, rgba(88,193,68,.75), #58c144)',

  '--color_integral_main': '#9344FF',
  '--color_integral_main_bg': 'linear-gradient(90deg, #9344ffbf, #884CFF)',
  '--color_integral_vice': '#4E4E61',
  '--color_integral_price': '#DB1107',
  '--color_integral_halo': '#b54cfb17',

  '--color_extral_main': '#FF8622',
  '--color_extral_vice': '#FF3D3D',
  '--color_extral_main_bg': 'linear-gradient(90deg, rgb(246, 119, 16), rgb(244, 92, 71))',
  '--color_extral_main_bgZero': 'linear-gradient(360deg, #F98D30 0%, #F65826 90%)',
  '--color_extral_halo': '#fff',

  '--color_spell_main': '#fb2d2d',
  '--color_spell_main_bg': 'linear-gradient(90deg, #FC1C1C 0%, #FF6C00 100%)',
  '--color_spell_vice': '#ff7918',
  '--color_spell_halo': 'rgba(251,45,45,0.1)',

  '--color_presell_main': '#fe006d',
  '--color_presell_main_bg': 'linear-gradient(90deg, #ec0093 0%, #ff085b 100%)',
  '--color_presell_vice': '#FF7A18',
  '--color_presell_halo': 'rgba(254,0,109,0.1)',

  '--color_ladder_main': '#FE9A22',
  '--color_ladder_main_bg': 'linear-gradient(45deg, #ff7a18 0%, #fea10e 100%)',
  '--color_ladder_vice': '#fc1c1c',
  '--color_ladder_halo': 'rgba(254,154,34,0.1)',

  '--color_seckill_main': '#E31719',
  '--color_seckill_main_bg': 'linear-gradient(45deg, #E31719 0%, #E31719 100%)',
  '--color_seckill_vice': '#FF811F',
  '--color_seckill_halo': 'rgba(245, 9, 10, 0.1)',
  '--color_seckill_main_bg_zero': 'linear-gradient(0deg, #e3171900, #e31719)',

  '--color_coupon_main': '#FE9A22',
  '--color_coupon_main_bg': 'linear-gradient(45deg, #ff7a18 0%, #fea10e 100%)',
  '--color_coupon_opacity': '#f4bd7a',

  '--color_video_main': '#fc1c1c',
  '--color_video_main_vertical_bg': 'linear-gradient(180deg, #FF2424 0%, rgba(255,99,99,0.2) 90%,rgba(255,255,255) 100%)',
  '--color_video_main_bg': 'linear-gradient(45deg, #ff2020, #ff7d1e)',
  '--color_video_halo': '#ff9e9e',

  '--color_o2o_main': '#04B422',
  '--color_o2o_vice': '#FF821C',
  '--color_o2o_vice_bg': '#FF821C',
  '--color_o2o_main_bg': 'linear-gradient( 90deg, rgba(4,180,34,0.85) 0%, #04B422 100%)',
  '--color_o2o_price': '#F30300',
  '--color_o2o_halo': 'rgba(4,180,34,0.2)',

  '--color_store_main': '#2E67F7',
  '--color_store_main_bg': 'linear-gradient(-90deg, #2E67F7 85%, rgba(46,103,247,0.86) 100%)',
  '--color_store_main_bg_zero': 'linear-gradient(0deg, #2E67F7b3, #2E67F7e6)',
  '--color_store_price': '#DB1107',
  '--color_store_vice': '#FF821C',
  '--color_store_vice_bg': '#FF821C',
  '--color_store_halo': 'rgba(46,103,247,0.1)',
  '--color_store_opacity': 'rgba(46,103,247,0.3)',
  '--color_store_main_chat_bg': 'linear-gradient(90deg, #F41410BF, #F41410)',
}

/** Colour families: each part of the mall, such as the points mall, has its own colours. `setting`: name of the mall's setting. `table`: key in `mappings`. `halo`: variable for the translucent main colour. */
export const families = [
  { setting: 'mobile_mall_style', table: 'map_text', halo: '--color_halo' },
  { setting: 'mobile_integral_mall_style', table: 'map_integral_text', halo: '--color_integral_halo' },
  { setting: 'mobile_spreader_mall_style', table: 'map_extral_text', halo: '--color_extral_halo' },
  { setting: 'mobile_spell_mall_style', table: 'map_spell_text', halo: '--color_spell_halo' },
  { setting: 'mobile_presell_mall_style', table: 'map_presell_text', halo: '--color_presell_halo' },
  { setting: 'mobile_ladder_mall_style', table: 'map_ladder_text', halo: '--color_ladder_halo' },
  { setting: 'mobile_seckill_mall_style', table: 'map_seckill_text', halo: '--color_seckill_halo' },
  { setting: 'mobile_coupon_mall_style', table: 'map_coupon_text', halo: '--color_coupon_halo' },
  { setting: 'mobile_video_mall_style', table: 'map_video_text', halo: '--color_video_halo' },
  { setting: 'o2o_mobile_mall_style', table: 'map_o2o_text', halo: '--color_o2o_halo' },
] as const

/** Fields in the setting of a colour family. The keys are the ends of the variables' names: `--color_main` is read from `mainColor`. */
const fields = {
  main: 'mainColor',
  main_bg: 'mainLinearColor',
  main_chat_bg: 'mainLinearColor',
  main_bg_zero: 'mainLinearColorZero',
  main_bgZero: 'mainLinearColorZero',
  main_vertical_bg: 'mainVerticalColor',
  opacity: 'mainOpacity',
  vice: 'subColor',
  vice_bg: 'subLinearColor',
  price: 'priceColor',
}
type Variables = [variable: string, field: string][]

const variables = (prefix: string, ...names: (keyof typeof fields)[]): Variables => names.map((name) => [prefix + name, fields[name]])

/** Style variables of each colour family, with the fields that they are read from. */
export const mappings: Record<string, Variables> = {
  map_text: variables('--color_', 'main', 'main_bg', 'main_chat_bg', 'main_bg_zero', 'vice', 'vice_bg', 'price'),
  // Prices in the points mall have the main colour.
  map_integral_text: [['--color_integral_main', 'mainColor'], ['--color_integral_price', 'mainColor'], ...variables('--color_integral_', 'main_bg', 'vice')],
  map_extral_text: variables('--color_extral_', 'main', 'vice', 'main_bg', 'main_bgZero'),
  map_spell_text: variables('--color_spell_', 'main', 'main_bg', 'vice'),
  map_presell_text: variables('--color_presell_', 'main', 'main_bg', 'vice'),
  map_ladder_text: variables('--color_ladder_', 'main', 'main_bg', 'vice'),
  map_seckill_text: variables('--color_seckill_', 'main', 'main_bg', 'vice', 'main_bg_zero'),
  map_coupon_text: variables('--color_coupon_', 'main', 'opacity', 'main_bg'),
  map_video_text: variables('--color_video_', 'main', 'main_vertical_bg', 'main_bg'),
  map_o2o_text: variables('--color_o2o_', 'main', 'vice', 'main_bg', 'vice_bg', 'price'),
}
