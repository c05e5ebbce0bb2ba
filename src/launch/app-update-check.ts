import { getSettings } from '@/api/system'
import { appEdition, openPage, phone, platform, storage, toast } from '@/shell'
import { L } from '@/utils/base'
import { ifLost } from '@/utils/ifLost'

/** An available update, with options for the update page. */
interface UpdateInfo {
  /** Newest version of the whole app package. */
  version: string
  /** Newest version of the pages and scripts inside the package. They can be replaced without a new package: a hot update. */
  versionCode: string
  /** Download link for this update, set by `getVersion`. */
  now_url: string
  version_url: string
  versionCode_url: string
  silent: 0
  /** 1: the user can't skip the update. */
  force: 0 | 1
  /** 1: the user has to confirm a download without Wi-Fi. */
  net_check: 0 | 1
  note: string
}

type Edition = string | number | undefined
interface Installed { version: string, versionCode: Edition }

/** Whether `next` counts as newer than `old`. */
export const compareVersion = (old: Edition, next: Edition): boolean => {
  if (!old || !next) return false
  const oldParts = String(old).split('.').slice(0, 4)
  const nextParts = String(next).split('.').slice(0, 4)
  for (const [index, part] of oldParts.slice(0, nextParts.length).entries()) {
    const other = nextParts[index]!
    const difference = parseInt(other) - parseInt(part)
    if (difference > 0 || other.length > part.length) return true
    if (difference < 0) return false
  }
  return nextParts.length > oldParts.length && String(next).startsWith(String(old))
}

/** Installed version, including a hot update. Installing another package makes the stored hot update invalid. */
const currentEdition = async (): Promise<Installed> => {
  const { name: version, code: versionCode } = await appEdition()
  const hot = storage.get<Installed>('appVersion')
  if (hot?.version === version && compareVersion(versionCode, hot.versionCode)) return { version, versionCode: hot.versionCode }
  if (hot?.version) storage.remove('appVersion')
  return { version, versionCode }
}

/** The update that the installed app should take, with its link. */
export const getVersion = (info: UpdateInfo, { version, versionCode }: Installed): UpdateInfo | undefined => {
  if (compareVersion(version, info.version)) {
    return { ...info, force: 0, now_url: platform === 'ios' ? encodeURIComponent(info.version_url) : info.version_url }
  }
  const isHot = version === info.version && compareVersion(versionCode, info.versionCode)
  return isHot && phone.installer?.installPages ? { ...info, now_url: info.versionCode_url } : undefined
}

let offered = ''
/** Parses the update passed to the update page. Accepts only the update that this check has found: a link from a stranger could offer another one. */
export const offeredUpdate = (text?: string): UpdateInfo | undefined => text && text === offered ? JSON.parse(text) : undefined

/**
 * Opens the update page when there is an update. Otherwise returns the message for the user: empty after an
 * automatic check (0), "up to date" when the user asked (1).
 */
export const checkUpdate = async (info: UpdateInfo, type: 0 | 1 = 0): Promise<string> => {
  const update = getVersion(info, await currentEdition())
  if (!update) return type ? L('当前版本已是最新') : ''
  const isIgnored = !type && !update.force && storage.get('update_ignore') === update.version
  if (!isIgnored) {
    offered = JSON.stringify(update)
    openPage('/pages/public/appUpdate', { updata_info: offered })
  }
  return ''
}

/** Checks for an update; `type` 1 when the user asked for it. Returns false on platforms that can't install one. */
export const getAppInfo = (type: 0 | 1): false | void => {
  if (platform !== 'android' && platform !== 'ios') return false
  void lookForUpdate(platform, type)
}

const lookForUpdate = async (system: 'android' | 'ios', type: 0 | 1) => {
  const names = ['hot_edition', 'hot_link', 'hot_tip', 'package_edition', 'package_link'].map((name) => `app_${system}_${name}`)
  const answer = await getSettings(...names).catch(ifLost)
  if (!answer && type) toast(L('网络异常，请稍后重试'))
  if (answer?.state !== 200) return
  const [versionCode, versionCode_url, note, version, version_url] = answer.data as [string, string, string, string, string]
  toast(await checkUpdate({ version, versionCode, now_url: '', version_url, versionCode_url, silent: 0, force: 1, net_check: 1, note }, type))
}
