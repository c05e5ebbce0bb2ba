import type { Endpoints } from '../answer'
import type { Actions, Mall } from '../mall'
import * as address from './address'
import * as afterSale from './afterSale'
import * as arrival from './arrival'
import * as author from './author'
import * as bills from './bills'
import * as capacity from './capacity'
import * as cart from './cart'
import * as chat from './chat'
import * as checkout from './checkout'
import * as codes from './codes'
import * as comments from './comments'
import * as control from './control'
import * as coupon from './coupon'
import * as credentials from './credentials'
import * as decoration from './decoration'
import * as find from './find'
import * as follow from './follow'
import * as goods from './goods'
import * as goodsLists from './goodsLists'
import * as integral from './integral'
import * as invoice from './invoice'
import * as liveBag from './liveBag'
import * as liveGoods from './liveGoods'
import * as liveRoom from './liveRoom'
import * as login from './login'
import * as lottery from './lottery'
import * as map from './map'
import * as media from './media'
import * as member from './member'
import * as membership from './membership'
import * as notice from './notice'
import * as order from './order'
import * as oss from './oss'
import * as pay from './pay'
import * as pickup from './pickup'
import * as points from './points'
import * as promotion from './promotion'
import * as publish from './publish'
import * as region from './region'
import * as seller from './seller'
import * as sellerChat from './sellerChat'
import * as sellerGoods from './sellerGoods'
import * as sellerNotice from './sellerNotice'
import * as sellerOrder from './sellerOrder'
import * as settings from './settings'
import * as sign from './sign'
import * as spreader from './spreader'
import * as statistics from './statistics'
import * as store from './store'
import * as storeEntry from './storeEntry'
import * as subscriptions from './subscriptions'
import * as system from './system'
import * as thirdLogin from './thirdLogin'
import * as wallet from './wallet'
import * as workbench from './workbench'
import * as works from './works'

/** Exports of a file in this folder. Each file contains the endpoints and data for one part of the mall. */
interface Area {
  endpoints?: Endpoints
  /** Fills the area's fields of `mall` with demo data, at the start and at each reset. */
  seed?: (mall: Mall) => void
  /** Events that a test or the page "/demo" can trigger. */
  actions?: Actions
  /** Adds the listeners for the sockets of chats or live rooms; called once, at the start. */
  sockets?: (mall: Mall) => void
}

/** The order matters: `seed` functions use data of earlier areas. */
export const areas: Area[] = [
  settings,
  system,
  member,
  seller,
  login,
  thirdLogin,
  arrival,
  codes,
  credentials,
  region,
  address,
  capacity,
  store,
  goods,
  goodsLists,
  decoration,
  promotion,
  coupon,
  follow,
  points,
  sign,
  media,
  author,
  publish,
  works,
  comments,
  find,
  membership,
  lottery,
  pay,
  wallet,
  order,
  afterSale,
  integral,
  spreader,
  invoice,
  sellerGoods,
  sellerOrder,
  cart,
  checkout,
  oss,
  chat,
  notice,
  pickup,
  bills,
  workbench,
  sellerNotice,
  sellerChat,
  liveRoom,
  liveBag,
  liveGoods,
  map,
  statistics,
  subscriptions,
  storeEntry,
  control,
]
