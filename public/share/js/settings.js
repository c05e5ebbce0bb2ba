/** Settings of the share pages, filled in at deployment. */
export const settings = {
  /** The phone app's id on WeChat's open platform. */
  weChatAppId: '',
  /** The mall server's origin, without a "/" at its end; empty where it serves these pages itself. */
  apiOrigin: '',
}
