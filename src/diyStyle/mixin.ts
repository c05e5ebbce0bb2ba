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

/** Colour families: name of the mall's setting, key in `mappings`, and the variable for the translucent main colour. */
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

export const mappings: Record<string, [variable: string, field: string][]> = {
  map_text: [
    ['--color_main', 'mainColor'],
    ['--color_main_bg', 'mainLinearColor'],
    ['--color_main_chat_bg', 'mainLinearColor'],
    ['--color_main_bg_zero', 'mainLinearColorZero'],
    ['--color_vice', 'subColor'],
    ['--color_vice_bg', 'subLinearColor'],
    ['--color_price', 'priceColor'],
  ],
  map_integral_text: [
    ['--color_integral_main', 'mainColor'],
    ['--color_integral_price', 'mainColor'],
    ['--color_integral_main_bg', 'mainLinearColor'],
    ['--color_integral_vice', 'subColor'],
  ],
  map_extral_text: [
    ['--color_extral_main', 'mainColor'],
    ['--color_extral_vice', 'subColor'],
    ['--color_extral_main_bg', 'mainLinearColor'],
    ['--color_extral_main_bgZero', 'mainLinearColorZero'],
  ],
  map_spell_text: [
    ['--color_spell_main', 'mainColor'],
    ['--color_spell_main_bg', 'mainLinearColor'],
    ['--color_spell_vice', 'subColor'],
  ],
  map_presell_text: [
    ['--color_presell_main', 'mainColor'],
    ['--color_presell_main_bg', 'mainLinearColor'],
    ['--color_presell_vice', 'subColor'],
  ],
  map_ladder_text: [
    ['--color_ladder_main', 'mainColor'],
    ['--color_ladder_main_bg', 'mainLinearColor'],
    ['--color_ladder_vice', 'subColor'],
  ],
  map_seckill_text: [
    ['--color_seckill_main', 'mainColor'],
    ['--color_seckill_main_bg', 'mainLinearColor'],
    ['--color_seckill_vice', 'subColor'],
    ['--color_seckill_main_bg_zero', 'mainLinearColorZero'],
  ],
  map_coupon_text: [
    ['--color_coupon_main', 'mainColor'],
    ['--color_coupon_opacity', 'mainOpacity'],
    ['--color_coupon_main_bg', 'mainLinearColor'],
  ],
  map_video_text: [
    ['--color_video_main', 'mainColor'],
    ['--color_video_main_vertical_bg', 'mainVerticalColor'],
    ['--color_video_main_bg', 'mainLinearColor'],
  ],
  map_o2o_text: [
    ['--color_o2o_main', 'mainColor'],
    ['--color_o2o_vice', 'subColor'],
    ['--color_o2o_main_bg', 'mainLinearColor'],
    ['--color_o2o_vice_bg', 'subLinearColor'],
    ['--color_o2o_price', 'priceColor'],
  ],
}
