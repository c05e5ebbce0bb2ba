import {
  askPermissions, currentPosition, modal, phone, pickFiles, showBanner, watchPermissions,
  type Banner, type Coordinates, type PermissionAnswer, type PhoneError, type PickedFile, type Place,
} from '@/shell'

/** Permissions with the text that explains them. Android's own dialogs give no reason, so the app shows this text at the top of the screen. */
interface Family extends Banner { permissions: string[] }

const families = {
  location: {
    permissions: ['ACCESS_FINE_LOCATION', 'ACCESS_COARSE_LOCATION'],
    title: '位置权限申请说明',
    content: '申请位置权限，用于首页重新定位、展示附近可配送商家、确认配送范围，以及选择收货或服务地址。',
  },
  albumRead: {
    permissions: ['READ_EXTERNAL_STORAGE', 'READ_MEDIA_IMAGES', 'READ_MEDIA_VIDEO', 'READ_MEDIA_VISUAL_USER_SELECTED'],
    title: '相册读取权限申请说明',
    content: '申请相册读取权限，用于选择会员头像，以及上传评价、售后、发票、聊天、入驻和内容发布图片或视频。',
  },
  camera: {
    permissions: ['CAMERA'],
    title: '相机权限申请说明',
    content: '申请相机权限，用于拍摄会员头像、商品或业务凭证，以及扫描二维码。',
  },
  albumWrite: {
    permissions: ['WRITE_EXTERNAL_STORAGE'],
    title: '相册写入权限申请说明',
    content: '申请相册写入权限，用于保存商品海报、聊天图片、退款凭证和推广图片或视频。',
  },
  microphone: {
    permissions: ['RECORD_AUDIO'],
    title: '麦克风权限申请说明',
    content: '申请麦克风权限，用于直播过程中采集声音。',
  },
  phone: {
    permissions: ['CALL_PHONE'],
    title: '电话权限申请说明',
    content: '申请电话权限，用于联系商家、骑手或客服，不会读取通话记录。',
  },
  notification: {
    permissions: ['POST_NOTIFICATIONS'],
    title: '通知权限申请说明',
    content: '申请通知权限，用于接收订单状态、配送进度和客服消息提醒。',
  },
} satisfies Record<string, Family>

/** Explanations for single features, more precise than the general ones above. */
const purposes = {
  'location.relocate': [families.location, '申请位置权限，用于首页重新定位并确定附近配送服务。'],
  'location.address': [families.location, '申请位置权限，用于选择收货地址并确认配送范围。'],
  'location.goods': [families.location, '申请位置权限，用于选择商品或服务位置并确认可配送范围。'],
  'location.prize': [families.location, '申请位置权限，用于选择活动奖品的领取或配送地址。'],
  'location.nearby': [families.location, '申请位置权限，用于展示附近可配送商家和商品。'],
  'avatar.camera': [families.camera, '申请相机权限，用于拍摄并上传会员头像。'],
  'avatar.album': [families.albumRead, '申请相册读取权限，用于从相册选择并上传会员头像。'],
  'live.camera': [families.camera, '申请相机权限，用于直播过程中采集画面。'],
  'live.microphone': [families.microphone, '申请麦克风权限，用于直播过程中采集声音。'],
} satisfies Record<string, [Family, string]>

type PurposeKey = keyof typeof purposes

/** The banner to show while the system asks for these permissions. */
export const purposeOf = (names: string[], purposeKey?: PurposeKey): Banner => {
  const concerns = ({ permissions }: Family) => names.some((name) => permissions.includes(name))
  const [family, content] = purposeKey ? purposes[purposeKey] : []
  if (family && concerns(family)) return { title: family.title, content: content! }

  const concerned = [...new Set(names.flatMap((name) => Object.values<Family>(families).filter(({ permissions }) => permissions.includes(name))))]
  if (concerned.length) {
    const title = concerned.map((one) => one.title.replace('申请说明', '')).join('、')
    return { title: `${title}申请说明`, content: concerned.map((one) => one.content).join('\n') }
  }
  const what = names.join('、') || '当前功能所需'
  return { title: '权限申请说明', content: `正在申请“${what}”权限，用于完成您刚刚选择的功能，允许或拒绝均不影响其他功能的使用。` }
}

let purpose: PurposeKey | undefined
const asked = new Set<string>()
let lastRefusal = -Infinity

/** Offers to open the system's settings. A permission that was refused permanently can only be granted there. */
const offerSettings = async () => {
  const now = Date.now()
  if (now - lastRefusal < 500) return
  lastRefusal = now
  const isWanted = await modal({
    title: '权限未开启',
    content: '该权限已被永久拒绝。您可以取消并继续使用其他功能，或前往系统设置手动开启。',
    confirmText: '前往设置',
  })
  if (isWanted) phone.permissions?.openSettings()
}

export const initAndroidPermissionPurpose = () => watchPermissions({
  asking(names) {
    names.forEach((name) => asked.add(name))
    showBanner(purposeOf(names, purpose))
  },
  answered(names, answer) {
    names.forEach((name) => asked.delete(name))
    if (!asked.size) showBanner(undefined)
    if (answer?.deniedAlways.length) void offerSettings()
  },
})

export const disposeAndroidPermissionPurpose = () => {
  watchPermissions()
  asked.clear()
  purpose = undefined
  showBanner(undefined)
}

/** Runs a function that uses the phone. If the system asks for permissions meanwhile, the text of `purposeKey` explains them. */
export const withPermissionPurpose = async <T>(purposeKey: PurposeKey, run: () => Promise<T>): Promise<T> => {
  purpose = purposeKey
  try {
    return await run()
  } finally {
    purpose = undefined
  }
}

const resultOf = ({ granted, deniedPresent, deniedAlways }: PermissionAnswer) =>
  deniedAlways.length ? -1 : deniedPresent.length || !granted.length ? 0 : 1

/** 1 granted, 0 refused, -1 refused permanently. */
export const requestAndroidPermission = (names: string | string[], purposeKey: PurposeKey): Promise<1 | 0 | -1> =>
  withPermissionPurpose(purposeKey, async () => {
    try {
      return resultOf(await askPermissions([names].flat().map((name) => name.replace('android.permission.', ''))))
    } catch (error) {
      const { code, message } = error as PhoneError
      console.error(`申请权限错误：${code} = ${message}`)
      return 0
    }
  })

/** Runs a function once its permissions are granted; rejects with a `PhoneError` when they are refused or the function fails. */
const permitted = async <T>(names: string[], purposeKey: PurposeKey, run: () => Promise<T>): Promise<T> => {
  const result = await requestAndroidPermission(names, purposeKey)
  if (result === 1) return withPermissionPurpose(purposeKey, run)
  throw { errMsg: result ? 'permission permanently denied' : 'permission denied' } satisfies PhoneError
}

/** Lets the user take or choose one picture for an avatar. On phones, a photo is scaled down, because many photos are larger than the mall accepts. */
export const chooseImageWithPurpose = async (purposeKey: PurposeKey, source: 'camera' | 'album'): Promise<PickedFile> => {
  const permission = source === 'camera' ? 'CAMERA' : 'READ_EXTERNAL_STORAGE'
  const [picture] = await permitted([permission], purposeKey, () => pickFiles({ accept: 'image/*', source, longestSide: 1200 }))
  return picture!
}

/** Lets the user choose a place on the map. Without the location permission, the user can search for it by name. */
export const chooseLocationWithPurpose = async (purposeKey: PurposeKey = 'location.address', near?: Coordinates): Promise<Place> => {
  const isGranted = await requestAndroidPermission(families.location.permissions, purposeKey) === 1
  if (!phone.maps) throw { errMsg: 'chooseLocation:fail' } satisfies PhoneError
  return withPermissionPurpose(purposeKey, () => phone.maps!.choosePlace(near, isGranted))
}

export const getLocationWithPurpose = (purposeKey: PurposeKey = 'location.nearby'): Promise<Coordinates> =>
  permitted(families.location.permissions, purposeKey, currentPosition)
