/** English translations. The keys are the Chinese texts in the code. Texts that are missing here or empty aren't translated yet. */
export const lang_en: Readonly<Record<string, string>> = {
  '通过 Apple 登录': 'Sign in with Apple',
  'Apple': 'Apple',
  '微信登录': 'WeChat',
  '请先安装微信客户端': 'Please install WeChat first',
  '微信授权参数缺失': 'Invalid WeChat authorization. Please try again',
  '微信授权登录失败': 'WeChat login failed. Please try again',
  '当前设备暂不支持 Apple 登录': 'Apple Sign-In is not supported on this device',
  'Apple 授权信息无效，请重新授权': 'Invalid Apple authorization. Please try again',
  'Apple 授权登录失败': 'Apple Sign-In failed',
  '网络异常，请稍后重试': 'Network error. Please try again later',
  '该店铺已关闭': 'This store is closed',
  '进入首页': 'Go to Home',
  '查找附近店铺': 'Find Nearby Stores',
}
