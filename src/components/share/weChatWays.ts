import type { ShareScene } from '@/utils/weiXinAppShare'

/** For `ShareWays`: to a friend, or to the moments. */
export const weChatWays = (share: (scene: ShareScene) => unknown) => [
  { text: '微信好友', icon: 'wx_share', go: () => share('WXSceneSession') },
  { text: '微信朋友圈', icon: 'wechat_moments', go: () => share('WXSenceTimeline') },
]
