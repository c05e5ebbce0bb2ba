/** The operator's WeChat mini-program; type 0 is its released version. */
export const weixinShareMiniProgram = { id: import.meta.env.VITE_WECHAT_MINI_PROGRAM ?? '', type: 0 }
