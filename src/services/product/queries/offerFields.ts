/**
 * Maps block names to the GraphQL text each asks of an offer. The constants hold field lists that
 * several blocks share; they are inserted when the module loads, so each must stand above its
 * first use. Blocks may start at the same field, as BASE_PRICE and CLUB_PRICE both do at `price`,
 * and GraphQL merges such selections as long as their arguments agree. `as const` keeps names and
 * texts as literal types. In this first constant the space after `slug` matters: without it the
 * two pieces would join into `slugvalues`.
 */
const ATTRIBUTE =
  'id name originalName isHintLong validationType hintIcon slug ' +
  'values { id name hint image slug filterLink settings { setting value } }';
/**
 * For the three blocks ending in `_SIMPLE`. Attributes come without validation type, hint icon and
 * slug, and their values without hint, image, slug and filter link, so code that reads those needs
 * the full block.
 */
const SIMPLE_ATTRIBUTE = 'id name originalName isHintLong values { id name settings { setting value } }';
/**
 * Differs from ATTRIBUTE in two fields: it asks for neither `hintIcon` nor the `filterLink` of a
 * value.
 */
const SYSTEM_ATTRIBUTE =
  'id name originalName isHintLong validationType slug values { id name hint image slug settings { setting value } }';

/**
 * Stands in HOT_DEALS and, through CHANNEL, under both `app` and `web`. A field added here is
 * therefore asked in three places, and the schema must know it in each, since GraphQL rejects a
 * whole query for one unknown field.
 */
const HOT_DEAL = 'quantityPromoted remainingQuantity promotionName dateFrom dateTo';
/**
 * Both texts come together with the time that divides them, once for the store label and once for
 * the customer label of PICKUP_DATE.
 */
const CUT_OFF_LABEL = 'deliveryDisplayLabelBeforeCutOff deliveryDisplayLabelAfterCutOff cutoffTime';
/**
 * These attributes are flat pairs of name and value, not the shape of ATTRIBUTE, so code written
 * for the one cannot read the other.
 */
const RATED_PRODUCT = 'id attributes { attributeName attributeValue }';
/**
 * Brings its own field name and braces, unlike the lists above, which hold only what goes between
 * braces. It is inserted bare; wrapped again, it would ask for `DiscountInfo` inside itself. The
 * capital letter counts, as GraphQL names are case-sensitive.
 */
const DISCOUNT_INFO = 'DiscountInfo { infoType value }';
/**
 * The content of one sales channel, inserted alike under `app` and `web`, so both answers have the
 * same shape. The `ecatalog` channel doesn't use it: E_CATALOG_DISCOUNT_INFO writes out a smaller
 * selection without code prices. The line breaks are harmless, because GraphQL ignores them.
 */
const CHANNEL = `
  ForActionPrice {
    codePrice { amount currency } code dateFrom dateTo hotDeal { ${HOT_DEAL} } ${DISCOUNT_INFO}
  }
  SalesPanelPrice { ${DISCOUNT_INFO} }`;
/**
 * A complete field too, inserted bare. The app and the web block each ask it for one channel, so a
 * caller that needs both must name both blocks.
 */
const EXHAUSTED_PRICE = 'ExhaustedPriceWithCode { codePrice { amount currency } }';
/**
 * Besides the six unit price blocks, E_CATALOG and VARIANT_UNIT_PRICE build on this list, so a new
 * field here has to exist on the types behind all of them.
 */
const UNIT_PRICE = 'price currency unit';
/**
 * Resolves to `label price currency unit displayLocationOfUnit`, so variants follow a change of
 * UNIT_PRICE.
 */
const VARIANT_UNIT_PRICE = `label ${UNIT_PRICE} displayLocationOfUnit`;
/**
 * Shared so that E_CATALOG_PRICE stays a true subset of E_CATALOG. Both start at `ecatalog()`, so
 * a query with both needs the same parameters for each.
 */
const E_CATALOG_PRICES = 'price crossedPrice omnibusPrice discount priceAfterCodeDiscount';
/**
 * The number is called `amount` here but `price` in UNIT_PRICE, and there is no `unit`, so answers
 * of the two families need separate reading.
 */
const USE_PRICE = 'amount currency name calculateDetails';

/** What the blocks ask of an offer. `()` stands for the parameters that come with the block. */
export const OFFER_FIELDS = {
  ID: 'id',
  PRODUCT_ID: 'productId',
  PRODUCT_PARENT_ID: 'productParentId',
  NAME: 'name',
  LINK: 'link',
  BASE: 'id name productId productParentId addToCart link type serviceType internalCode stockShipment stockShop',
  TYPE: 'type',
  TEMPLATE: 'template { id }',
  ERP_ID: 'erpId',
  PRE_INDEX: 'preIndex',
  DESCRIPTION: 'description',
  PREVIEW_INFO: 'previewInfo',
  ADVICE_DATE: 'adviceDate',

  GALLERY: 'gallery()',
  GALLERY_ALT: 'galleryAlt',
  GALLERY_THUMBNAILS: 'galleryThumbnails { code path }',

  AVAILABILITY:
    'availability { id name displayName description descriptionDetails colorHash icon weight isDefault type }',
  AVAILABLE_IN_STORE: 'availableInStore',
  IS_LOCAL_STOCK_AVAILABLE: 'isLocalStockAvailable',
  IS_GLOBAL_STOCK_AVAILABLE: 'isGlobalStockAvailable',
  IS_SZS_AVAILABLE: 'isSzsAvailable',
  STOCK: 'stockShipment stockShop',
  TOTAL_STOCK_VALUE: 'stock { totalStockValue }',
  EXPRESS_ORDER_FINAL_HOUR: 'expressOrderFinalHour',
  PICKUP_DATE: `pickupDate {
    posDeliveryDisplayLabel customerDeliveryDisplayLabel customerDeliveryDisplayDate
    posLabel { ${CUT_OFF_LABEL} } customerLabel { ${CUT_OFF_LABEL} }
  }`,
  OZG: 'ozg { status }',
  INPOST: 'inpost { available }',
  TRANSPORT_COSTS:
    'transportCosts { id name displayName price { amount currency } icon iconMobile typeCode frontParameters { name value } }',

  PRICE: `price {
    appPrices { price actionId code startDate endDate }
    priceGross priceNet omnibusPriceApp omnibusPriceWeb producerPrice
    upcomingPrice { value date hour }
    promoPrice {
      campaignId actionId showNewPrice showOldPrice clubPrice forActionPrice forActionCampaignId forActionCode
      newPrice newPriceNet oldPrice discountInfoCollection { infoType value }
      discountInfoBasicCollection { infoType value } productPrice dateFrom dateTo
    }
    discount { value oldPrice percentage dateTimeStart dateTimeEnd }
  }`,
  BASE_PRICE: 'price { priceGross }',
  CLUB_PRICE: 'price { promoPrice { clubPrice } }',
  OMNIBUS_PRICE: 'price { omnibusPrice }',
  OMNIBUS_PRICE_FORCE: 'price { omnibusPriceForce }',
  OMNIBUS_PRICE_WEB: 'price { omnibusPriceWeb }',
  OMNIBUS_PRICE_APP: 'price { omnibusPriceApp }',
  OTHER_PRICES: 'otherPrices { type priceNet priceGross }',
  B2B_PRICE: 'b2b { price }',
  SALES_PANEL_PRICE: 'salesPanelPrice',
  PROMOTION_PRICES_SALES_CHANNEL: `promotionPricesSalesChannel { app { ${CHANNEL} } web { ${CHANNEL} } }`,
  EXHAUSTED_PRICE_WITH_CODE_APP: `promotionPricesSalesChannel { app { ${EXHAUSTED_PRICE} } }`,
  EXHAUSTED_PRICE_WITH_CODE_WEB: `promotionPricesSalesChannel { web { ${EXHAUSTED_PRICE} } }`,
  CLUB_PRICE_PER_CHANNEL:
    'promotionPricesSalesChannel { app { clubPrice { amount currency } } web { clubPrice { amount currency } } }',
  HOT_DEALS: `hotDeals { ${HOT_DEAL} }`,
  UNIT_PRICE: `unitPrice { ${UNIT_PRICE} }`,
  UNIT_PRICE_WEB: `unitPriceWeb { ${UNIT_PRICE} }`,
  UNIT_PRICE_APP: `unitPriceApp { ${UNIT_PRICE} }`,
  UNIT_CLUB_PRICE: `unitClubPrice { ${UNIT_PRICE} }`,
  UNIT_CLUB_PRICE_WEB: `unitClubPriceWeb { ${UNIT_PRICE} }`,
  UNIT_CLUB_PRICE_APP: `unitClubPriceApp { ${UNIT_PRICE} }`,
  UNIT_USE_PRICE: `unitUsePrice { ${USE_PRICE} }`,
  UNIT_USE_PRICE_WEB: `unitUsePriceWeb { ${USE_PRICE} }`,
  UNIT_USE_PRICE_APP: `unitUsePriceApp { ${USE_PRICE} }`,
  UNIT_USE_CLUB_PRICE: `unitUseClubPrice { ${USE_PRICE} }`,
  UNIT_USE_CLUB_PRICE_WEB: `unitUseClubPriceWeb { ${USE_PRICE} }`,
  UNIT_USE_CLUB_PRICE_APP: `unitUseClubPriceApp { ${USE_PRICE} }`,
  VARIANT_UNIT_PRICE_WEB: `variantUnitPriceWeb { ${VARIANT_UNIT_PRICE} }`,
  VARIANT_UNIT_PRICE_APP: `variantUnitPriceApp { ${VARIANT_UNIT_PRICE} }`,
  BEST_PAYMENT_BANK_OFFER: `bestPaymentBankOffer {
    hasFreeInstallments installmentsPromoAmount { amount currency } freeInstallmentNumber installmentAmount
    installmentsNumber interestOnLoan displayStrategy generalInformation marketingNote
    isInstallmentWithPromotionalCode prefix suffix providerId optionId legalNoticeForInstallmentPromotions
    hasMarketingNoteHighlighted
  }`,
  INSTALLMENT_SIMULATION: `installmentSimulation {
    name regulations blockFirstPaymentChange firstPaymentDeferment freeInstallmentsNumber installmentAmount
    installmentNumber interestOfLoan installmentCampaignAttributes { originalName displayName value }
    creditLineAttributes { originalName displayName value }
  }`,

  SWITCHES: 'switches { name value }',
  FLAGS: `flags {
    systemName systemCode frontName frontIcon frontColor frontBackgroundColor frontClass displayOnFront
  }`,
  EMBLEMS: `emblems {
    id name place zone content rawContent tooltip rawTooltip contentImages url deeplink discount disclaimer
    gtm { name position } openUrlInNewWindow campaign_id background_color text_color pageId alt
  }`,
  POSTSCRIPTS: 'postscripts { id content displayPriceStrategy tooltip place zone url gtm { name position } }',
  WHAT_YOU_GAINS: 'whatYouGains { title headline image link campaignId pageId }',
  OPINIONS: `opinionsAverage { average count variants { ${RATED_PRODUCT} } componentsOfSet { ${RATED_PRODUCT} } }`,

  CATEGORIES: 'categories { id name mainCategory route attributes() { id code name value } }',
  OTHER_ASSOCIATED_MENU_ITEMS: 'otherAssociatedMenuItems { id name mainCategory route }',
  SPECIFICATION: `specification { name attributes() { ${ATTRIBUTE} } }`,
  ATTRIBUTES: `attributes() { ${ATTRIBUTE} }`,
  ATTRIBUTES_SIMPLE: `attributes() { ${SIMPLE_ATTRIBUTE} }`,
  ATTRIBUTES_UNASSIGNED: `unassignedAttributes() { ${ATTRIBUTE} }`,
  ATTRIBUTES_UNASSIGNED_SIMPLE: `unassignedAttributes() { ${SIMPLE_ATTRIBUTE} }`,
  ATTRIBUTES_SYSTEM: `systemAttributes() { ${SYSTEM_ATTRIBUTE} }`,
  ATTRIBUTES_KEY: `keyAttributes() { ${ATTRIBUTE} }`,
  MENU_ITEM_ATTRIBUTES: `menuItemAttributes() { ${ATTRIBUTE} }`,
  MENU_ITEM_ATTRIBUTES_SIMPLE: `menuItemAttributes() { ${SIMPLE_ATTRIBUTE} }`,
  ATTRIBUTE_SETTINGS: 'attributeSettings { attributeId attributeCode value }',
  ATTRIBUTE_SETTINGS_NESTED: 'attributeSettings() { attributeId attributeCode value }',
  ATTRIBUTE_COLLECTION: 'attributeCollection { originalName displayName attributes }',
  RELATION_ATTRIBUTES: 'code value',
  USER_MANUAL: 'userManual { productSlug producerSlug categorySlug }',

  IS_OUTLET: 'isOutlet',
  IS_RENEWED: 'isRenewed',
  QUALITY: `quality {
    defected condition defect { name } originalOffer { id name productId priceOriginal stockShop stockShipment }
  }`,
  HAS_ACCESSORY: 'hasAccessory',
  HAS_ACCESSORY_GROUP: 'hasAccessoryGroup()',
  HAS_WARRANTIES: 'hasWarranties',
  HAS_SCREEN_PROTECTION_SERVICES: 'hasScreenProtectionServices',
  HAS_SETS: 'hasSets',
  PRODUCT_SETS: 'productSets { mainProductId components { variantId quantity } }',
  PRODUCT_LIST_RELATION:
    'productListRelation { linkName type url productIds modalDesktopQuantity modalMobileQuantity modalContentPattern }',
  MARKETPLACE_SELLERS: 'marketplaceSellers { identifier name isDefault link minimumShippingPrice }',

  // For the stores' own catalogue, which scripts of the page may ask too.
  E_CATALOG: `ecatalog() {
    mainPos { id systemName stock displayStock rangeCode postcode city } centralStock { stock rangeCode displayStock }
    gsPremia totalStockValue ecPrioritySymbol ecPriorityValue ecCommission ${E_CATALOG_PRICES}
    unitPrice { ${UNIT_PRICE} } producerPrice
  }`,
  E_CATALOG_PRICE: `ecatalog() { ${E_CATALOG_PRICES} }`,
  E_CATALOG_DISCOUNT_INFO: `promotionPricesSalesChannel {
    ecatalog { ForActionPrice { ${DISCOUNT_INFO} } SalesPanelPrice { ${DISCOUNT_INFO} } }
  }`,
} as const;
