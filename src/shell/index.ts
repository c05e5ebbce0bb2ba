import './olderPhones'
export {
  appEdition, clearLaunchArguments, launchArguments, lockUpright, openWith, preparePhone, startApp,
  type ShowOptions,
} from './app'
export { cacheSize, clearCache } from './cache'
export { events, useEvent, type Change } from './events'
export { ifGranted } from './granted'
export { downloadFile, http, serverTime, TransportError, uploadFile, type Fields, type Upload } from './http'
export { currentPosition, toMapPoint } from './location'
export { pickFiles, playSound, type PickedFile } from './media'
export { actionSheet, hideLoading, modal, showBanner, showLoading, toast, type Banner, type ModalOptions, type ToastIcon } from './messages'
export { useMissingNotice, useMissingPart, useRetryPlace } from './missing'
export { isMotionReduced, watchMotion, type Acceleration } from './motion'
export { networkType } from './network'
export { onBack, onHide, onPageScroll, onPullDownRefresh, onReachBottom, onShow, onTabTap, onUnload, scrollPage, useCloser, useIsLeft, useLeave, useMove, useOpenPage, usePage, usePopup } from './page'
export {
  currentRoute, goBack, openPage, parseQuery, prePage, pressBack, queryText, replaceAll, replacePage, resume, returnTo, setGuards, setPages, stack, stopPullDownRefresh, switchTab,
  type PageRecord, type Query, type Redirect, type Route, type WindowStyle,
} from './pages'
export { askPermissions, watchPermissions } from './permissions'
export * from './phone'
export { canvasToFile, compressImage, imageInfo, loadPicture, openPermissionSettings, pictureFile, previewImages, saveToAlbum } from './pictures'
export { layOver } from './overlay'
export { default as PopupLayer } from './PopupLayer.vue'
export { default as ShellView } from './ShellView.vue'
export { keepScreenOn } from './screen'
export { closeSplash } from './splash'
export { storage, type StoredKey } from './storage'
export { platform, rpx, rpxToPx, systemInfo, windowInfo } from './system'
export { hideTabBar, removeTabBadge, setTabBadge, setTabBarItem, setTabBarStyle, showTabBar, tabBar } from './tabBar'
export { hideKeyboard, useKeyboard } from './useKeyboard'
