/*
 * Kinds, states and steps that several features use. In an enumeration with codes, the values are those of the back
 * end: `byCode(WorldType, 3)` returns 'electromobility'.
 */

/** Returns the member with this code, or the first one where two share it. */
export function byCode<Codes extends Record<string, string | number>, Otherwise = undefined>(
  codes: Codes,
  code: unknown,
  otherwise?: Otherwise,
): keyof Codes | Otherwise {
  return Object.keys(codes).find(member => codes[member] === code) ?? (otherwise as Otherwise)
}

/** Returns the member with this name, for JSON that carries names. */
export const byName = <Member extends string>(members: readonly Member[], name: unknown): Member | undefined =>
  members.find(member => member === name)

/* App shell, account, home and feedback */

export const Environment = {dev: 0, qa: 1, prod: 2} as const
export type Environment = keyof typeof Environment
export type Gender = 'female' | 'male' | 'none' | 'other'
export type LinkType = 'connection' | 'session'
export type EmailNotVeriefiedMsgType = 'modifiedData' | 'none' | 'security'
export type TermsConditionsStatus = 'accepted' | 'blocked' | 'notified' | 'notify'
export type VoucherType = 'pushed' | 'replaced'
export type RatingType = 'categoriesCase' | 'defaultCase' | 'noCategoriesCase'
export const RatingActionType = {support: 'SOPORTE', referral: 'REFERIDOS', none: 'NONE'} as const
export type RatingActionType = keyof typeof RatingActionType
export const RatingCaseType = {
  defaultCase: 'as_is_case',
  categoriesCase: 'categories_case',
  noCategoriesCase: 'no_categories_case',
} as const
export type RatingCaseType = keyof typeof RatingCaseType
export const RatingSectionWidgetType = {
  stars: 'ESTRELLA',
  options: 'OPCIONES',
  comment: 'COMENTARIO',
  unknown: 'DESCONOCIDO',
} as const
export type RatingSectionWidgetType = keyof typeof RatingSectionWidgetType

/* Design kit and shared controls */

export type OrvelButtonSize = 'large' | 'normal' | 'small'
export type OrvelToastType = 'error' | 'info' | 'success' | 'warning'
export type AlertType = 'error' | 'info' | 'prompt' | 'success'
export type ScanFlowKind =
  | 'ambrel'
  | 'cardTransaction'
  | 'cashPaymentWithdrawal'
  | 'island'
  | 'loginQr'
  | 'nimboExpress'
  | 'numerals'
  | 'physicalCardQr'
  | 'prime'
  | 'qrPayAndCharge'
  | 'referral'
  | 'zizudi'
  | 'fogonBurger'
  | 'unknown'
  | 'zumbra'

/* Stations map and station data */

export type STORE = 'lumba' | 'orvel' | 'tindra'
export type MapMode = 'eds' | 'tindra'
export type MapQuickFilters = 'all' | 'ambrel' | 'scanAndGo' | 'stations'
export type MapConnectorStatus = 'available' | 'inUse' | 'unavailable' | 'unknown'
export type MapConnectorType =
  'ccs2' | 'chademo' | 'gbtAc' | 'gbtDc' | 'socketType2' | 'tesla' | 'type1' | 'type2' | 'unknown'
export type ButtonLocation = 'current' | 'outside' | 'permissionDenied'
export const WorldType = {gasStation: 1, electromobility: 3, food: 2} as const
export type WorldType = keyof typeof WorldType

/* Payment methods, scanner and history */

export type TabCode = 'ambrel' | 'point' | 'transaction'
export type Mode = 'delete' | 'edit' | 'select'
export type UrlType = 'bes' | 'tbk'
export const PaymentType = {wallet: 'BILLETERA', oneclick: 'ONECLICK', bes: 'BANES', unknown: ''} as const
export type PaymentType = keyof typeof PaymentType

/* Wallet */

export type AccountTypeEnum = 'comercio' | 'empty' | 'natural'
export type FieldType = 'accountType' | 'bank'
export type TransactionType =
  'add' | 'charge' | 'pay' | 'payToPerson' | 'reactiveAccount' | 'tef' | 'tefNewContact' | 'withdraw' | 'withdrawal'
export type BalanceStatusEnum = 'error' | 'loading' | 'locked' | 'unlocked'
export type FilterType = 'all' | 'bankAccount' | 'orvelPay'

/* Fuel payment at the pump */

export type PaymentFlow = 'app' | 'attenuator'
export const PromoState = {init: 'Listo', busy: 'Cargando', done: 'Canjeado'} as const
export type PromoState = keyof typeof PromoState
export type TransactionStatusCode = 'fraud' | 'limit' | 'normal'

/* Store ordering, Scan&Go and cashier */

export type RedeemType = 'coupon' | 'promotion'
export type CatalogMode = 'interactive' | 'readOnly'
export type ModuleType = 'autoMatch' | 'clickAndCollect' | 'scanGo'

/* Loyalty programme */

export const CouponState = ['available', 'expired', 'used'] as const
export type CouponState = (typeof CouponState)[number]
export type Exchange = 'expired' | 'insufficient' | 'loading' | 'ready' | 'retry'
export type Alliances = 'cencosud' | 'latam' | 'sky'
export const RouletteGroupType = {treatment: 'GRUPO_TRATAMIENTO', control: 'GRUPO_CONTROL'} as const
export type RouletteGroupType = keyof typeof RouletteGroupType
export const RouletteItemType = {keepParticipating: 'failed', points: 'puntos', coupon: 'cupon'} as const
export type RouletteItemType = keyof typeof RouletteItemType

/* EV charging */

export type CloseStatusType = 'nok' | 'ok' | 'unknown'
export type PaymentStatusType =
  'created' | 'init' | 'notCharged' | 'pay' | 'payed' | 'paying' | 'pending' | 'rejected' | 'unknown'
export type PlanType = 'basic' | 'business' | 'promotion' | 'subscription' | 'unknown'
export type SubscriptionStatus = 'deleted' | 'noapply' | 'pay' | 'payed' | 'paying' | 'rejected' | 'unknown'
export type StatusCharge = 'available' | 'conected' | 'information' | 'inUse' | 'maintenance' | 'unknown'

/* Bill payment */

export const TrxHistoryStatus = ['ok', 'nok', 'processing'] as const
export type TrxHistoryStatus = (typeof TrxHistoryStatus)[number]

/* Remittances */

export const RemittanceStatus = ['onTheWay', 'inProgress', 'cancelled', 'successful'] as const
export type RemittanceStatus = (typeof RemittanceStatus)[number]
export const TrackingStatusColor = ['grey', 'blue', 'green', 'red'] as const
export type TrackingStatusColor = (typeof TrackingStatusColor)[number]
export const ValidationType = [
  'alphabetic',
  'numeric',
  'alphaNumeric',
  'email',
  'phoneNumber',
  'venezuelaIdNumber',
] as const
export type ValidationType = (typeof ValidationType)[number]
export const DestinationMode = ['cashPickup', 'bankAccount', 'mobileWallet'] as const
export type DestinationMode = (typeof DestinationMode)[number]
export type SimulationType = 'fromOrigin' | 'toOrigin'

/* Transit-card top-up */

export type PromoShowing = 'inChargeAlt' | 'inChargeBooth' | 'inChargeSpot' | 'inHome' | 'none'

/* Parking payment */

export type HomeNotificationType = 'debt' | 'discount' | 'empty' | 'neitherCarOrPaymentMethod' | 'noPaymentMethod'
export type VenueState = 'deleting' | 'disabled' | 'invalid' | 'off' | 'ok' | 'pending'
export type PollingMode = 'delete' | 'edit' | 'register'

/* Courier shipping and tracking */

export type DestinationType = 'address' | 'nimboPoint'
export const OrderStateSubStateEnum = ['pending', 'completed', 'current'] as const
export type OrderStateSubStateEnum = (typeof OrderStateSubStateEnum)[number]
export const OrderStateTypeEnum = ['mandatory', 'optional'] as const
export type OrderStateTypeEnum = (typeof OrderStateTypeEnum)[number]
export const CrossSellBannerType = {home: 'home_nimbo', tracking: 'tracking_nimbo', unknown: 'unknown'} as const
export type CrossSellBannerType = keyof typeof CrossSellBannerType
export const CrossSellConfiguration = {banners: 'personas_banners'} as const
export type CrossSellConfiguration = keyof typeof CrossSellConfiguration
export const CrossSellSection = {nimboExpress: 'nimboexpress'} as const
export type CrossSellSection = keyof typeof CrossSellSection
export type OrdersPageTab = 'all' | 'current' | 'favorites'

/*
 * The rest of the vocabulary that the app shares with its servers, first the members with values that they send. No code
 * uses these names today: a feature that needs one of these kinds or states takes it from here.
 */

export const ProductType = {unknown: 0, station: 1, electromobility: 3} as const
export type ProductType = keyof typeof ProductType
export const CompanyCode = ['ORVELCOMBUSTIBLE', 'TINDRA', 'LUMBA', 'CATALOGOORVEL'] as const
export type CompanyCode = (typeof CompanyCode)[number]
export const OriginType = ['assisted', 'qemix', 'store', 'scango'] as const
export type OriginType = (typeof OriginType)[number]
export const ProductCategoryEnum = {
  exclusivoTindra: 'Exclusivo Tindra',
  exclusivoLumba: 'Exclusivo Lumba',
  tindraYLumba: 'Tindra y Lumba',
  combustible: 'Combustible',
  other: '',
} as const
export type ProductCategoryEnum = keyof typeof ProductCategoryEnum
export const MovementColorCode = ['gray', 'blue', 'green', 'red'] as const
export type MovementColorCode = (typeof MovementColorCode)[number]
export const CurrencyStatus = ['enabled', 'disabled', 'deleted'] as const
export type CurrencyStatus = (typeof CurrencyStatus)[number]
export const TypeDestination = {nimboPoint: 'id_code', geolocation: 'geolocation'} as const
export type TypeDestination = keyof typeof TypeDestination
export const SourceTypeDto = ['solarPanels', 'house', 'grid', 'battery'] as const
export type SourceTypeDto = (typeof SourceTypeDto)[number]
export type SearchStatus = 'empty' | 'error' | 'loading' | 'success'
export type RatingResultType = 'canceled' | 'successful'
export type StatusProgress = 'inProgress' | 'noProgress'
export type IconCode =
  | 'ambrel'
  | 'catalogo'
  | 'cupon'
  | 'lumba'
  | 'mision'
  | 'nimbo'
  | 'orvelCombustible'
  | 'promocion'
  | 'fogonBurger'
  | 'tindra'
  | 'vencimineto'
export type WebviewStatus = 'done' | 'loading'
export type FogonBurgerPaymentStatus = 'initial' | 'processing'
export type MethodType = 'get' | 'post' | 'put'
export type AuthenticationFlow = 'accountRecovery' | 'onboarding'
export type FormAction = 'add' | 'edit'
export type OrvelPayOnboardingStates = 'error' | 'loading' | 'pollingError' | 'success'
export type CashTransactionType = 'cashCharge' | 'cashWithdrawal'
export type OrvelPayLoadingStates = 'loading' | 'success'
export type DeclarationFileType = 'global'
export type ListMode = 'filter' | 'search' | 'selection'
export type ToastType = 'error' | 'success' | 'warning'
export type PaymentStatusIsland = 'nok' | 'notReady' | 'ok' | 'processing'
export type AuthStep = 'add' | 'cancel' | 'check' | 'pinEntered' | 'pinError' | 'registerError' | 'repeat'
export type PinStatus = 'cancel' | 'check' | 'invalid' | 'loading' | 'recovery' | 'valid'
export type CouponCase = 'done' | 'noCoupon' | 'ready' | 'unknown'
export type SaleType = 'noBehaviour' | 'zizudi' | 'unknown'
export type RoulettePreloadStatus = 'invalid' | 'loading' | 'notStarted' | 'valid'
export type ZizudiPaymentState = 'connecting' | 'networkError' | 'nok' | 'ok' | 'processing'
export type OrderStatus = 'notReady' | 'ongoing' | 'ready'
export type CardType = 'add' | 'edit' | 'static'
export type ServeOrPickUp = 'pickup' | 'serve'
export type CategoryType = 'dynamic' | 'packaged' | 'prepared'
export type SubHomeContentType =
  'categories' | 'coupons' | 'frequentlyQuestions' | 'launcher' | 'promotions' | 'recommendations'
export type CarouselProgressEnum = 'linear'
export type PowerSupply = 'fast' | 'slow'
export type PowerSupplyType = 'ac' | 'dc'
export type StatusLanding = 'error' | 'init' | 'loading' | 'success'
export type TransactionStatusType =
  | 'chargeEnded'
  | 'charging'
  | 'close'
  | 'closed'
  | 'finished'
  | 'paying'
  | 'pending'
  | 'queryEnd'
  | 'queryStart'
  | 'start'
  | 'starting'
  | 'unknown'
export type TrxStatus = 'nok' | 'ok'
export type ProcessedTrxStatus = 'nok'
export type UpdatedStatus = 'error' | 'notUpdated' | 'updated' | 'updatedWithoutChanges' | 'updating'
export type DebtInputRequest = 'debt' | 'homeDebt' | 'tagtotal'
export type TermsConditionsType = 'orvel' | 'privacyPolicyRemitee' | 'remitee'
export type PaymentEngineCode = 'nok' | 'nokBalance' | 'ok' | 'processing'
export type SimulationStatus = 'completed' | 'loading' | 'standby'
export type PollingStatus = 'error' | 'finish' | 'initial' | 'retry'
export type PaymentStatus = 'empty' | 'error' | 'init' | 'loaded'
export type LastPointSelectedType = 'address' | 'nimboPoint'
export type ShipmentListType = 'failed' | 'successful'
export type FailureCause = 'maxTriesReached' | 'responseError' | 'timeoutTriesReached'
export type EnergyType = 'battery' | 'grid' | 'house' | 'solar'
export type LocationErrorType = 'alreadyRegistered' | 'invalidCode' | 'notReady' | 'unknown'
