// What the application has and no customer reaches. It stays, since services are made whole: for other hosts, the staff's
// scripts and screens to come. Most of it has no test, so try it before you build on it. What gets a caller leaves these
// lists.

/** Files that nothing imports but tests and demos, by the reason why they are there. */
export const FILES = {
  "the cart and the orders of a web host, which the phone doesn't bind": [
    'services/cart/web/WebCartLoading.ts',
    'services/cart/web/WebCartService.ts',
    'services/cart/web/WebCartSharing.ts',
    'services/cart/web/WebCartState.ts',
    'services/cart/web/WebRouter.ts',
    'services/cart/web/errorRoutes.ts',
    'services/cart/web/events.ts',
    'services/order/web/SharedOrderPaymentService.ts',
    'services/order/web/SharedOrderService.ts',
    'services/order/web/events.ts',
    'services/order/web/orderStrategies.ts',
  ],
  'other forms of what screens show today; the gallery or a test shows them': [
    'Apps/TKZ0026A00/Component/Product/Price/MainPrice.vue',
    'Apps/TKZ0026M01/Component/Account/Security/LogoutAllDevices.vue',
    'Apps/TKZ0026M01/Component/Cart/Line/MarketplaceProductWishlist.vue',
    'Apps/TKZ0026M01/Component/Checkout/Details/LegacyCart.vue',
    'Apps/TKZ0026M01/Component/Complaints/Marketplace/MarketplaceComplaintSellerContactModal.vue',
    'Apps/TKZ0026M01/Component/Delivery/Transport/MarketplaceCartProducts.vue',
    'Apps/TKZ0026M01/Component/Home/BannersSection.vue',
    'Apps/TKZ0026M01/Component/Offer/ProductRating.vue',
    'Apps/TKZ0026M01/Component/OlderCheckout/Blik/LegacyBlikForm.vue',
    'Apps/TKZ0026M01/Component/OlderCheckout/Blik/PaymentBlikRenewalModal.vue',
    'Apps/TKZ0026M01/Component/Opinions/Add/AddReviewCaptcha.vue',
    'Apps/TKZ0026M01/Component/Precart/Accessories/AccessoryCartToggle.vue',
    'Apps/TKZ0026M01/Component/ProductPage/Related/ProductRelatedOffers.vue',
    'Apps/TKZ0026M01/Component/ProductServices/Line/FirstGeneration/MarketplaceServicesModalOffer.vue',
    'Apps/TKZ0026M01/Component/Recommendations/DynamicZoneByName.vue',
    'Apps/TKZ0026M01/Component/UI/Legacy/LegacyUIInput.vue',
    'Apps/TKZ0026M01/Component/UI/Legacy/LegacyUIInputPassword.vue',
    'Apps/TKZ0026M01/View/OlderCheckout/PaymentDirectBlik.vue',
    'Apps/TKZ0026M01/View/OrderPayment/PaymentCardV1.vue',
    'Core/UI/Component/SkeletonUISelect.vue',
    'Core/UI/Component/UISelect.vue',
    'Core/UI/Component/UITabPane.vue',
    'Core/UI/Component/UITabs.vue',
  ],
  'for hosts and screens that need more than ours do': [
    'Apps/TKZ0026M01/start/loadApplePaySdk.ts',
    'framework/events/LogPerformance.ts',
    'framework/events/OnCoreEvent.ts',
    'framework/utils/page/transparentPixel.ts',
    'services/complaints/addresses/formerAddressLoader.ts',
    'services/complaints/marketplace/sellerContactLoader.ts',
    'services/common/settings/WebShopControlPanelKeys.ts',
    'services/customer/PhonePrefixes.ts',
    'services/forms/buildPhoneMask.ts',
    'services/forms/sharedPatterns.ts',
    'services/olderCheckout/blik/legacyBlikLoader.ts',
    'services/wishList/singleList/LegacyWishListService.ts',
  ],
  'for tests and the gallery': [
    'api/testApi.ts',
    'framework/navigation/FakeNavigationElement.ts',
    'services/warranties/testGroupsV1.ts',
  ],
};

/** Methods and getters of services without a caller, by class. `scripts/calls.mjs` finds them. */
export const MEMBERS: Record<string, Record<string, string>> = {
  'requests that the platform answers and no screen sends': {
    AccessoriesRepository: 'getProductAccessoriesIds',
    ApplePayRepository: 'getApplePayOrderData getApplePaySessionData',
    CartConsentsRepository: 'getCartRegistrationConsentsForm',
    CartRepository: 'getCartsSummary getItems getMiniSummary',
    CompareProductsRepository: 'getGroupsIdList getSimpleIdList getSimpleList',
    ComplaintFieldsRepository: 'fieldCodes',
    ComplaintTransportsRepository: 'getContactDetails getSelectedTransport',
    CustomerAddressRepository: 'getAddressDetails',
    CustomerCompareRepository: 'getCustomerComparison',
    CustomerOrdersRepository: 'changeOrderItemPrice changeOrderPriceAndQuantity getRelateOrders removeItemFromOrder',
    CustomerRepository: 'deleteAccount getCustomerIdByTaxId',
    CustomerReturnsRepository: 'getCalendar getOrderDataSummary getReturnStatus',
    CustomerReviewsRepository: 'getAddedReviews',
    EditorPagesRepository: 'addLike getPageShortsList removeLike',
    FAQRepository: 'getFAQByTerm',
    GuideRepository: 'getGuide',
    InvoicesRepository: 'getInvoices',
    LoginRepository: 'loginOperatorWithJWT',
    MenuRepository: `
      getCategoryRecommendations getCategoryTreeWithFilters getMenuForLandingPage getMultipleMenusForPlaceAndZone
      getSimilarCategories`,
    MiniCartRepository: 'getCrossDeviceMiniSummary getMiniSummary',
    OrderPaymentRepository: 'submitPayUCardData',
    OrderRepository: 'getOrderByEmailAndNumber getOrderCancelByHash getOrderForReturnItem getPickupQRCode',
    PaymentRepository: 'createApplePaySession getSelectedPaymentGroup',
    PosRepository: 'getInpostCities getInpostPoints getPOSInCartV2 getPOSInpostInLocation setPosSelected uploadPosFile',
    PostCodeRepository: `
      getPostCodes getPostcodesByCity getProvincesByPostcodeAndCity getStreetsByPostcodeAndCity
      getSuggestionsBySource`,
    ProductGQLRepository: `
      getProductsByErpIds getProductsForCategory getProductsForCategoryWithPos getProductsIdentifiersForCategory`,
    ProductRepository: 'getProductOfferByIdWithFilters getProductsForCategory getSimilarProductIds',
    ReceiptsRepository: 'getReceipts',
    SearchRepository: 'getSearchFilters search searchCustomEntity searchResults searchResultsGoogle',
    SearchSuggesterRepository: 'searchAIApp searchMicroApp',
    ServicesRepository: 'getCartServices getCartServicesV2ForM01',
    SyneriseRepository: 'sendEvent',
    ToolbarDebugRepository: 'getAPKData getCalendarDebug',
    TransportRepository: 'confirmPosTransport getAvailabilityByPostcode getDeliveryTimes getSelectedTransportGroup',
    WishListAppRepository: 'clear getLegacyToken getWishList getWishLists',
  },
  "records for analytics of what today's screens don't have": {
    AccountAnalyticsService: 'sendRegisterUAEvent',
    FirebaseAnalyticsService: 'setScreenName',
    GA4CartServicesController: `
      addMultipleServicesToCart addServiceToCart addServiceToCartSimple gtmAddToCartIndependentService
      gtmAddToCartPromotedIndependentService gtmAddToCartStandaloneServicesCart gtmRemoveFromCartIndependentService
      sendRemoveFromCartStandaloneService`,
    GA4EventsAllProductsController: 'addImpressionScreenProtectionV2Offers',
    GA4EventsCartController: 'gtmAddToCartAxa',
    GA4EventsCheckoutController: 'handleSendFormStepEvent preventBeginCheckoutEvent',
    GA4EventsProductController: 'productAttributeValueExpand productWholeAttributesExpand',
    GA4EventsProductsClickController: 'addClickedSetsItems',
    GA4RemovalsController: 'sendRemoveGratisFromCart sendRemoveWarrantyV2FromMainCart',
    GTMCartHelper: 'handleMCartOpenWarrantyModal',
    GTMHelper: 'getAdServerCounter getGuidesCategoryString getTopBarItemEventAction incrementAdServerCounter',
    GTMProductCommonHelper: 'getListingSearchOfferIndex',
    GoogleTagParamsCartController: 'updateAccessoryData updateWarrantyData',
    GtmCommonGlobalController: 'handleClickAlertSection handleMouseDownSDK',
    SDKAnalyticsService: 'sendBannerClick sendBannerImpression sendCustom sendProductClick sendProductImpression',
    UAEventsGlobalHelper: 'getEventActionForMenu getImageThumbTypeLabel getImageTypeLabel getListName',
  },
  "the rest of what services offer other hosts, the staff's scripts and screens to come": {
    AccessoriesService: 'getAccessoriesByProductId',
    AccountPlusService: 'closeExpirationAlert sendPromotionImpressionEvent setAccountPlusStillActiveModalAvailability',
    AccountSecurityAllDevicesStrategy: 'featureNotAvailable',
    AdServerService: `
      getAdserverContent getAdserverForBackgroundParallax getAdserverForBanner getAdserverForBanners
      getAdserverForCallUs getAdserverForFilters getAdserverForKeyword getAdserverForLogo getAdserverForMiniBanners
      getAdserverForRightFloatElement getAdserverForRightFloatElementWithMenuItems getAdserverListChunked
      getAdserverSimpleForFilters getAdserverVerySimpleForFilters getAdserversByPosId`,
    AriaHelper: `
      addAriaHidden addOverflowHiddenElements firstFocusableElementInVisibleBanner focusableDOMElements
      getAriaLabelTextForRating handleKeydown moveFocusDirectlyToElement moveFocusToSection restoreAriaHidden
      restoreOverflowHiddenElements`,
    AvailablePromoService: 'setLoading',
    BillingDocumentDetailsService: 'getTotalPrice',
    BillingDocumentSubmitService: 'submitErrorCode',
    BillingDocumentsListService: 'setItemsPerPage',
    BreadcrumbsService: 'clearBreadcrumbs loadProductListBreadcrumb',
    CMSService: 'getCMSByPageId getCMSByPageType',
    CaptchaOpinionService: 'generateCaptchaImage',
    CaptchaService: 'getData setData',
    CartAddressForm: 'changeStateFormDelivery companyRule nipRule',
    CartExtras: 'deleteComment handleError setComment',
    CartForSyneriseService: 'cartForSynerise',
    CartGiftCardService: 'addGiftCard isMarketPlaceActive setActivityGiftCard',
    CartGratisService: 'getCampaignId getGratisItemsForCartElement',
    CartIndexService: 'cartElements hasPromoCode isMarketplaceActive setChangingPlusPrices',
    CartLoading: 'reloadCart reloadCartWithCallback',
    CartPaymentService: 'isCalendarAvailable setOpenPaymentCompatibilityDrawer',
    CartSnapshotService: 'updatePayments updateTransports',
    CartState: 'getDiscountPrice isSplitPaymentEnabled setIsBusy setWarranties',
    CartStepperService: 'currentStepNumber isCalendarAvailable resetSteps setSteps',
    CartSummaryService: 'handleClickBack',
    CheckoutAddressService: `
      clearAddressForm clearDeliveryForm clearInvoiceForm clearTransportAddress currentAddress
      deleteRecipientBillingAddress getAddresses getCompanyPaymentInfo getDefaultAddressByType loadAddresses
      loadInvoiceTypes removeAccountAddress removeAirConditionerAddress removeBillingAddress removeTransportAddress
      setB2BEmail setForceBtnEnabledValue setOverwriteDefaultAddressValue setPostcode setRecipientShowNip
      setSelectedAddress setSplitModalVisible submitForm usesCourierDelivery`,
    CheckoutService: 'imcomplateReloadCart',
    CityService: 'citiesOptionsForSelect getFirstCityByPostcode isPostcodeCitiesLoading',
    ClientService: 'installDarkThemeTestApi isDeviceNotInitialized isSystemZoom125Percent',
    CommonMapModalService: `
      closePrefixDrawer formatPostcode isDeliveryPickupPoint isDpdPudo isPrefixDrawerVisible openPrefixDrawer
      transportCompletedTitle`,
    CompareGroupsService: 'isProductOnUserCompareList',
    CompareProductsService: 'loadProductsWithGQL removeProducts resetDifferences saveToHistory',
    ComplaintAddressService: `
      copyCourierPickupAddressToCache deleteAddress loadAddresses nationalPhonePrefix resetAddressesFormModel
      saveClientAddress saveCourierPickupAddress updateTransportAddress`,
    ComplaintAttachmentsService: `
      clearAttachmentsToRemove loadAttachmentsThumbnails removeSelectedSavedAttachments setAttachmentToRemove
      setAttachmentsToRemove`,
    ComplaintDatesDraftService: 'setDraftDataByKey',
    ComplaintDatesService: 'resetAllErrors',
    ComplaintDetailsService: 'setComplaintNumber showModal',
    ComplaintFieldsService: `
      complaintReasonLabel getComplaintSolutions isAvailableMarketplaceTimeExceededPath isOnlineComplaintInStorePath
      setIsDescriptionOptional updateSerialNumberNotExists`,
    ComplaintNewAddressService: 'deleteAddress isLoading isSavingData partialClientData partialTransportData',
    ComplaintNewAddressStateHandlerService: 'resetPhoneNumberValue resetPostCodeValue',
    ComplaintService: `
      isComplaintInternalQr isOnlineComplaintInStorePath isProductArea isProductMoneybackSolution
      isProductReplacementSolution isServiceArea sendHarvesterEvent setComplaintCookies
      setWasComplaintDataStepClickedToProceed toggleCancelModal`,
    ComplaintTranslationService: 'getSummaryTransportModalTranslationMap',
    ComplaintUtilsService: 'isComplaintsTmpContactForMarketplaceEnabled',
    ConsentsService: 'loadListDataForPage',
    CookiesPolicyService: 'setLpUrl',
    CustomerAddressManagementService: 'addAddress editAddress',
    CustomerComplaintListService: 'checkIsGalleryPath loadList setSearchValueInStorage',
    CustomerConsentsService: `
      checkedConsentsIds getConsentByFunctionalityName loadCustomerConsents updateCustomerConsents`,
    CustomerGiftCardService: 'changePinGiftCard setErrorMessage validationMessages',
    CustomerOrdersFiltersService: `
      changeState handleStoreFilterSortOptions isBusy setFiltersFromStorage setSelectedSortOption
      setSelectedSortOptionOnChange`,
    CustomerOrdersService: `
      addItemToOrder cancelOrder downloadAirConditionerStatement formatDeliveryDate getBuyAgainLink
      handleStoreOrderData isDigitalProduct isOrderHasQXBoxTransport isProduct loadAdserver loadCms
      loadConnectedOrderByNumber loadOrderByNumberAndSubNumber loadOrderByUniqueHash resetState`,
    CustomerPasswordService: 'changePassword errorMessagesByField',
    CustomerReviewsService: 'loadReviewsToAdd setReviewsToAddLimit',
    CustomerService: `
      checkCustomerExists getHRId hangOperatorRole isClubMember isOperatorWithChangeItemPriceRole
      isOperatorWithFindCustomerRole isOperatorWithoutPaymentRedirect markAfterAuthCheck sendOwuEmail
      setIsAuthGuardedRoute showInstalmentReturnMessage websiteId`,
    DateUtilsService: 'getDayNames getMonthDays getMonthNames',
    DeliveryCalendarService: `
      chooseDeliveryCalendarDay chooseDeliveryCalendarTimeRange clearActiveDay isCombinedDaysCalendar
      loadDeliveryCalendarDays resetCalendarStep selectDay selectedTimeRangeGroup`,
    DeliveryService: `
      points selectedPoint setBusyState setPointFromCart setPointFromState setSelectedPointFromCart
      shouldSetPointFromState`,
    DpdService: `
      findInLocation loadDpdCities loadDpdCitiesPoint selectedPoint setPoint transformDpdPointToDeliveryPickupPoint`,
    DynamicFormModel: 'getAttachmentTotalSize isFormHaveForceUpdateFields resetAttachments setSubmitDisabled',
    DynamicFormService: 'registerFieldForType',
    EditorListsService: `
      addToCompare addToWishlist canAddToCompare canAddToWishlist getCompareProductListLength removeFromCompare
      removeFromWishlist`,
    EditorProductsService: `
      getGQLProductList getProductList getSimilarProducts getSyneriseZoneProducts handleAttributeNameClick`,
    EnergyClassesForSetsService: 'loadEnergyClassesForSets',
    FAQService: `
      currentMenuCategory getCategoryIconUrlFromMenu getFAQCategory loadAllFAQ loadFaqMenuCategoryById openedFaqId
      searchQuestions setGroupedQuestions setOpenedFaqId`,
    FakeRouter: 'current reload use',
    FakeRouterEmulator: 'go',
    FileDownloadService: 'downloadFile openBlobInNewWindow',
    FileService: 'openFile',
    FiltersParseService: 'createFilterString',
    FiltersService: 'loadFilters setFilterByChildId setFiltersPrice setManyFilters unsetFilter unsetFilterByChildId',
    FirebaseAnalyticsService: 'toggleAnalytics',
    GTMHelper: 'hasModalOpen',
    GiftCardService: 'setActivityGiftCard validationMessages',
    GuideService: `
      codeSortType getCategoryBreadcrumbs getCategoryNameById getCategoryNameByLink loadGuides
      loadLatestGuideCategoryPromotions loadLatestGuides loadRecommendedGuides loadSearchGuides setSearchValue
      setSelectedMenuId`,
    GusService: 'loadAddressData',
    HelpCenterLinks: 'handleProfile',
    HelpCenterService: 'clearMultipleZonesContent replaceChars',
    ImageService: 'setDirectImageHack transformSeo',
    InfoBoxAddressesService: `
      additionalPayment deliveryPickupPoint handleGtmChange paymentGroup shipmentDate transportGroup`,
    InstalmentService: `
      filteredBanksList instalmentOptions loadBestBankOfferForProduct loadFinishedInstalment loadInstalmentForCart`,
    InteliwiseService: 'toggleWidget',
    LandingPageService: 'loadLandingPage resolveDeepLinkWithoutClosingBrowser',
    LastViewedService: 'getLastViewedRequest getLastViewedRequestGql',
    LegacyBlikWSService: 'checkPaymentStatus errorMessageKey setBlikCode',
    LoginService: 'getRedirectRoute logout setError setRedirectRoute',
    LogoutStrategy: 'openLogoutModal',
    MapService: `
      isHereMap isVisibleOnDesktop isVisibleOnMobile minimalDeliveryZoom minimalDpdZoom pointsDeliveryLimit
      pointsDpdLimit`,
    MarketPlaceCartService: `
      addToCart checkCommonError checkDeliveryDayConflict loadAllProductsOffers makeOrder
      prefetchFirstAdditionalsInCart setErrorAlert`,
    MarketPlaceCartState: `
      capitalize checkIfCartElementIsAccountPlus checkIfCartHasAccountPlusProducts deliveryPickupPoint
      findSellerByProductId formatMpsOrderNumber getProductIndexByItemKey getProductsFromCartElements
      getTeacherVoucher getTransportNameByProductId giftCardNotFullyUsed isStepValidatorError
      legacyCartSetWarranties legacyCartTotalWithoutTransport posSelectButtonText productIdsToLoad`,
    MarketplaceComplaintSellerContactService: 'show',
    MarketplaceComplaintTimeExceededService: 'resetError',
    MarketplaceConfirmationService: 'isSingleOrder ordersWithTypeOrder',
    MarketplaceDeliveryPostcodeService: 'isShippingAddressVisible',
    MarketplaceHelpCenterService: `
      drawerArticle groupedArticles loadHelpCenterArticles loadHelpCenterMenu loadHelpCenterSingleArticle
      saveLastViewedArticle setDrawerArticle`,
    MarketplaceOrderService: `
      checkIfMpsPaymentIsPaid checkIfOrderPaymentIsPaid getAndRemoveOrdersData loadMpsPaymentDetails proceedPayment
      setRedirectLink`,
    MarketplacePaymentService: 'checkAdvancePayment restoreSelectedBankFromStorage',
    MarketplacePhoneService: 'isMarketplacePrefixDisabled',
    MarketplacePosCommonMapModalService: 'isPos',
    MarketplaceSellerService: 'getOfferMarketPlaceSellerData getTransformedSellerData mapMarketPlaceSeller',
    MarketplaceStepperValidator: 'activeGiftCards showGiftCardInfo',
    MarketplaceSummaryService: 'isBusy',
    MarketplaceTransportService: 'isPickupPointModalVisible',
    MarketplaceTransportServiceBase: `
      checkIfTransportIsDpd checkIfTransportIsPickupPoint isPostcodeRequired setPreviousTransportGroup
      setShowPickupPointSelectionDrawer`,
    MenuTreeService: 'getCategoryPath getTop loadDataForProductListCategoryId',
    MiniCartService: 'count hasProductWithAvailabilityShopOnly showTemporarily',
    MobileFileService: 'resetError temporaryThumbnail',
    NewComplaintTransportsService: 'isLoading',
    OlderCartAddressService: 'getEmptyGusField setAddress',
    OndrelHTMLService: 'extractAdServerSkeleton',
    OneTrustService: 'isOneTrustUserConsentsCookie',
    OpinionService: 'scale setAcceptedConsents toggleFormVisible updateFormValues',
    OrderRefundsContextService: 'complaintStatuses complaints refundStatuses',
    OutletTabService: 'getPromoPrice loadOutletProductData loadRelatedOfferProducts setStateDescription',
    P24CardPaymentService: 'setOrderHash setP24ModalVisible',
    POSAdditionalService: 'verifyStockAndQuantity',
    POSAvailabilityService: 'loadPointsWithTime setModalState setProductStock',
    PaymentService: 'getPaymentConfig',
    PickupModalService: 'saveSelectedPoint',
    PlacedOrdersReader: `
      allPaid checkIfPaymentIsPaidSimple currentProcessedPaymentId forceSimpleFooter getOrderDataById
      hasInpostPickupPointPayments hasWireTransferPayments isOrderCompleted mpsPayment`,
    PointModalState: 'openDetailsDrawer',
    PosAvailabilityDrawerService: 'setSubmitted',
    PosCommonMapModalService: 'loadRememberedHints rememberedHints setPoint',
    PosInpostService: 'isPaymentAvailable',
    PosModalService: 'findNearest handleMapViewChange isBusy loadPoints',
    PosService: 'findByAddress findByTown findInRadius getProductsAvailability isOzg loadTopBanners pointCoords',
    PriceService: 'isSixDigitPrice unformatPrice',
    ProductDeliveryCalendarService: 'joinedDay',
    ProductListContextProvider: 'isMarketplaceProductList',
    ProductListService: 'loadProductsForCustomList',
    ProductService: 'loadProductByHash loadProductRelationsByHash',
    ProductShowService: 'setImpressionEventSent setImpressionEventSentV2',
    PromotionsToChooseService: 'overwritePromotions setPromotion unsetPromotion',
    PushNotificationHistoryService: 'markAllMessagesAsRead',
    PushNotificationsService: 'setRequestPermission',
    RateAppService: 'apiUrl isSession toggleRateAppDrawer',
    ReceiptDetailsService: 'getSaleDocuments',
    RefreshService: 'handleRefresh handleUnmount',
    RefundFlagService: `
      isComplaintsForMarketplaceEnabled isReturnsForMarketplaceEnabled isTmpMarketplaceReturnsSellerContactEnabled
      setIsComplaintsForMarketplaceEnabled setIsComplaintsForMarketplaceProcessEnabled
      setIsReturnsForMarketplaceEnabled setIsReturnsForMarketplaceProcessEnabled`,
    RepurchaseService: 'getDeviceImageUrlByDeviceType',
    RepurchaseValuations: `
      isProductEligibleForRepurchase loadBuybackValuations removeBuybackValuations removeRepurchaseCartProducts`,
    ReturnsSellerFormModalService: 'fetchFormId',
    RouteResolverService: 'clearState',
    SDKCartService: 'addProducts clear showAvailabilityModal',
    SDKDynamicZoneService: 'getPerPageByCarouselOptions',
    SDKMobileAddToCartService: 'addToCart',
    SDKMobileViewService: 'openView',
    SDKStateService: 'servicesState',
    SearchService: 'setNotResult',
    SellerContactService: 'resetError',
    ServicesCatalogue: 'isGiftWrapService isGiftWrapServiceV2',
    ServicesV2Service: 'getPromotions removeSelectedServicesV2 selectServiceV2FromUserStorage servicesV2Advantages',
    SetsService: 'addSetToCart',
    StoredOrders: 'getOrderPromoCode',
    SwipeService: 'swipeTo',
    SyneriseLastViewedOffersService: 'showUnavailableProducts',
    SyneriseTimingService: 'startLoading',
    SyneriseUserService: 'getClientId getCustomId getUserUUIDForJWTTokenGeneration sendSyneriseLoginEvent',
    TeacherVoucherService: 'addToCart checkNumberOfConfirmRequests removeFromCart',
    ToolbarEditorService: 'formValid setClientName setInjectIntoIsland setSSR',
    ToolbarFilters: 'addFilter clearAll clearFilter filterAmount removeFilter setFilterTab',
    ToolbarMobileFeatureFlagsService: 'storageFeatureFlags',
    ToolbarStateService: 'loadCurrentState',
    TrackingOrderService: `
      addOrderServices cancelOrder changeDeliveryDate checkVerificationCode clearAlerts clearCancelingFormData
      confirmNewDeliveryDate filterServices filterServicesV2 getDDTOrder loadDeliveryCalendarDays sendEvent
      setNewDeliveryDate`,
    TransportService: 'checkTransportAvailable isSelectedDPDPudo isZabkaPossible transportIdFormCart',
    UserInactivityService: 'lastActiveTime',
    ValidationRulesService: 'addRules getCoreRules use',
    ValidationService: 'compactErrors',
    VirtualPageViewContext: 'getParam getProperty',
    WarrantiesGroupsService: `
      findAndSelectNewPossiblePeriodOption findAndSelectWarrantyForNewPayment findAndSelectWarrantyToCurrentWarranty
      getVisibleAttributes getWarrantiesGroups hidePaymentModal isCallOperatorProcessInvalid loadWarrantiesGroups
      operatorAdditionalWarrantiesGroup operatorBasicWarrantiesGroup resetSelectedPeriodOption selectClientType
      selectManufacturerWarranty showInfoModal showPaymentModal warrantiesGroups`,
    WarrantiesService: `
      clientType clientTypeIsCompany getFilteredServicesForSet getFilteredServicesForSingleItem
      groupedWarrantiesEnabled hasBackgroundUrl hasCompanyWarranties installmentWarrantiesLength
      isCallOperatorProcessInvalid isInstallmentType oneTimeWarrantiesLength openWarrantyDrawer
      resetLoadedWarranties selectPaymentMethod setInstallmentWarrantiesLength setOneTimeWarrantiesLength
      setSelectedWarrantyDuration setSelectedWarrantyGroup structure toggleWarranty updateSelectedWarranty
      warrantyAddedOrChanged warrantyDuration`,
    WarrantiesV2Base: 'clientTypes hideInfoModal showInfoModal',
    WarrantiesV2Service: `
      checkedItem clientTypeIsCompany findWarrantyInStructureById hasBackgroundUrl hasCompanyWarranties
      isCallOperatorProcessInvalid isInstallmentType loadWarrantiesData loadWarrantiesGroups resetLoadedWarranties
      selectPaymentMethod selectWarranty selectedWarrantyGroup setInstallmentWarrantiesLength
      setOneTimeWarrantiesLength setSelectedWarrantyDuration setSelectedWarrantyGroup toggleWarranty
      updateSelectedWarranty warrantiesData warrantyAddedOrChanged`,
    WebSignIn: 'signInWithApple signInWithFacebook signInWithGoogle',
    WhatYouGainsService: 'setError setLoading',
    WishListService: 'currentPageProductsIds loadMoreProducts loadProductsSliced toggle',
  },
};
