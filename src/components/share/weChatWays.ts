import type { ShareScene } from '@/utils/weiXinAppShare'

/** Buttons for the component `ShareWays`: share with a WeChat friend, or in the user's WeChat Moments. */
export const weChatWays = (share: (scene: ShareScene) => unknown) => [
  { text: '微信好友', icon: 'wx_share', go: () => share('WXSceneSession') },
  { text: '微信朋友圈', icon: 'wechat_moments', go: () => share('WXSenceTimeline') },
]
