/** States of unsuccessful responses. The meaning of 267 depends on the endpoint; a successful response has the state 200. */
export const AnswerState = {
  Refused: 255,
  /** An empty list. */
  NoRows: 255,
  SwitchedOff: 258,
  /** The order's address is in a region without delivery. */
  RegionNotServed: 261,
  LoginEnded: 266,
  /** The member isn't a promoter. */
  NotPromoter: 269,
  BannedWords: 270,
  PickupPointClosed: 271,

  /** Data is an `OrderCheckException`. */
  OrderException: 267,
  OrderUnavailable: 267,
  NothingToPay: 267,
  /** Data is the membership order that is still to be paid. */
  UnpaidMembership: 267,
  NotDelivered: 267,
  WorkUnavailable: 267,
  /** The account needs a phone number first. */
  PhoneNeeded: 267,
  /** The phone number or e-mail address belongs to another account. */
  ContactTaken: 267,
  /** The current phone number or e-mail address must be verified again. */
  ContactUnverified: 267,
  /** The sellers' pages are closed on phones. */
  SellerPagesClosed: 267,
} as const
