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

/** Methods and getters of services without a caller, by area. */
export const MEMBERS: Record<string, Record<string, string>> = {
  'requests that the platform answers and no screen sends': {
    account: 'getAddressDetails getFAQByTerm',
    address: 'getCartRegistrationConsentsForm',
    billingDocuments: 'getInvoices getReceipts',
    cart: 'getCartsSummary getCrossDeviceMiniSummary',
    common: `
      getPostCodes getPostcodesByCity getProvincesByPostcodeAndCity getStreetsByPostcodeAndCity
      getSuggestionsBySource`,
    comparison: 'getCustomerComparison getGroupsIdList getSimpleIdList getSimpleList',
    complaints: 'fieldCodes getContactDetails getSelectedTransport',
    customer: 'deleteAccount getCustomerIdByTaxId',
    customerOrders: 'changeOrderItemPrice changeOrderPriceAndQuantity getRelateOrders removeItemFromOrder',
    delivery: 'confirmPosTransport getAvailabilityByPostcode getDeliveryTimes getSelectedTransportGroup',
    help: 'getGuide',
    login: 'loginOperatorWithJWT',
    menu: `
      getCategoryRecommendations getCategoryTreeWithFilters getMenuForLandingPage getMultipleMenusForPlaceAndZone
      getSimilarCategories`,
    opinions: 'getAddedReviews',
    order: 'getOrderByEmailAndNumber getOrderCancelByHash getOrderForReturnItem getPickupQRCode',
    orderPayment: 'getApplePayOrderData getApplePaySessionData submitPayUCardData',
    payment: 'createApplePaySession getSelectedPaymentGroup',
    points: 'getInpostCities getInpostPoints getPOSInCartV2 getPOSInpostInLocation setPosSelected uploadPosFile',
    product: 'getProductOfferByIdWithFilters getProductsForCategoryWithPos getProductsIdentifiersForCategory',
    productPage: 'getProductAccessoriesIds',
    returns: 'getCalendar getOrderDataSummary getReturnStatus',
    search: 'getSearchFilters searchCustomEntity searchResultsGoogle',
    toolbar: 'getAPKData getCalendarDebug',
  },
  "records for analytics of what today's screens don't have": {
    analytics: `
      addClickedSetsItems addImpressionScreenProtectionV2Offers getAdServerCounter getEventActionForMenu
      getGuidesCategoryString getImageThumbTypeLabel getImageTypeLabel getListingSearchOfferIndex
      getTopBarItemEventAction gtmAddToCartAxa gtmAddToCartIndependentService
      gtmAddToCartPromotedIndependentService gtmAddToCartStandaloneServicesCart
      gtmRemoveFromCartIndependentService handleClickAlertSection handleMCartOpenWarrantyModal handleMouseDownSDK
      handleSendFormStepEvent incrementAdServerCounter preventBeginCheckoutEvent
      productAttributeValueExpand productWholeAttributesExpand sendRegisterUAEvent
      sendRemoveFromCartStandaloneService sendRemoveGratisFromCart sendRemoveWarrantyV2FromMainCart
      updateAccessoryData updateWarrantyData`,
  },
  "the rest of what services offer other hosts, the staff's scripts and screens to come": {
    account: `
      currentMenuCategory errorMessagesByField featureNotAvailable getCategoryIconUrlFromMenu getFAQCategory
      loadAllFAQ loadFaqMenuCategoryById openedFaqId setGroupedQuestions setOpenedFaqId`,
    address: 'isMarketplacePrefixDisabled isShippingAddressVisible',
    analytics: 'hasModalOpen lastActiveTime toggleAnalytics',
    billingDocuments: 'setItemsPerPage submitErrorCode',
    buyback: `
      getDeviceImageUrlByDeviceType isProductEligibleForRepurchase loadBuybackValuations removeBuybackValuations
      removeRepurchaseCartProducts`,
    captcha: 'getData',
    cart: `
      acceptSharedCart acceptSharedCartByHash addProductByProductId addProductByProductIdQueryMethod
      addServicesToCartByProducsId capitalize cartSimpleReload checkCommonError checkIfCartHasAccountPlusProducts
      deleteCart findElementInSummary findSellerByProductId flashCartMessages formatMpsOrderNumber
      getDiscountPrice getGroupServicesConfig getProductIndexByItemKey getProductsFromCartElements
      getTeacherVoucher getTransportNameByProductId giftCardNotFullyUsed hideAlertOneTime isMarketplaceActive isQXBoxModalNecessary
      isSplitPaymentEnabled isStepValidatorError legacyCartSetWarranties legacyCartTotalWithoutTransport
      loadAllProductsOffers posSelectButtonText prefetchFirstAdditionalsInCart productIdsToLoad
      productPriceIsAccountPlus promotionServicesPrices reloadCartFromResponse reloadCartWithCallback
      removeStandaloneServiceFromCart setChangingPlusPrices setIsBankPaymentError setIsPaymentNotSelectedError
      setStickyButtonVisibility setWarranties showTemporarily updatePayments validatePostcode warehouseIds`,
    catalogue: `
      createFilterString isMarketplaceProductList loadFilters setFilterByChildId setFiltersPrice setManyFilters
      unsetFilter unsetFilterByChildId`,
    checkout: 'currentStepNumber imcomplateReloadCart resetSteps setSteps',
    common: `
      citiesOptionsForSelect isPostcodeCitiesLoading isSixDigitPrice openBlobInNewWindow openFile unformatPrice`,
    comparison: 'isProductOnUserCompareList resetDifferences saveToHistory',
    complaints: `
      checkIsGalleryPath clearAttachmentsToRemove complaintReasonLabel copyCourierPickupAddressToCache
      getComplaintSolutions getSummaryTransportModalTranslationMap isAvailableMarketplaceTimeExceededPath
      isComplaintInternalQr isComplaintsTmpContactForMarketplaceEnabled isProductArea isProductMoneybackSolution
      isProductReplacementSolution isServiceArea isTmpMarketplaceReturnsSellerContactEnabled
      loadAttachmentsThumbnails nationalPhonePrefix partialClientData partialTransportData resetAddressesFormModel
      resetAllErrors resetPhoneNumberValue resetPostCodeValue setAttachmentToRemove setAttachmentsToRemove
      setComplaintCookies setComplaintNumber setDraftDataByKey setIsComplaintsForMarketplaceEnabled
      setIsComplaintsForMarketplaceProcessEnabled setIsDescriptionOptional
      setIsReturnsForMarketplaceProcessEnabled setSearchValueInStorage setWasComplaintDataStepClickedToProceed
      toggleCancelModal updateSerialNumberNotExists`,
    consents: 'checkedConsentsIds getConsentByFunctionalityName loadListDataForPage',
    content: `
      clearBreadcrumbs extractAdServerSkeleton getAdserversByPosId getCMSByPageId getCMSByPageType
      resolveDeepLinkWithoutClosingBrowser setDirectImageHack toggleWidget transformSeo`,
    cookies: 'isOneTrustUserConsentsCookie setLpUrl',
    customer: `
      getHRId hangOperatorRole isClubMember isOperatorWithChangeItemPriceRole isOperatorWithFindCustomerRole
      isOperatorWithoutPaymentRedirect markAfterAuthCheck setIsAuthGuardedRoute showInstalmentReturnMessage`,
    customerOrders: `
      changeState clearCancelingFormData complaintStatuses confirmNewDeliveryDate filterServices filterServicesV2
      formatDeliveryDate handleStoreFilterSortOptions handleStoreOrderData isOrderHasQXBoxTransport isProduct
      refundStatuses setFiltersFromStorage setNewDeliveryDate setSelectedSortOption setSelectedSortOptionOnChange`,
    delivery: `
      checkIfTransportIsDpd checkIfTransportIsPickupPoint checkTransportAvailable chooseDeliveryCalendarDay
      chooseDeliveryCalendarTimeRange clearActiveDay isCombinedDaysCalendar isPickupPointModalVisible
      isPostcodeRequired isSelectedDPDPudo isZabkaPossible resetCalendarStep selectDay selectedTimeRangeGroup
      setPreviousTransportGroup setShowPickupPointSelectionDrawer transportIdFormCart verifyStockAndQuantity`,
    dynamicForms: `
      getAttachmentTotalSize isFormHaveForceUpdateFields registerFieldForType resetAttachments setSubmitDisabled`,
    forms: 'addRules compactErrors getCoreRules',
    help: `
      clearMultipleZonesContent codeSortType getCategoryBreadcrumbs getCategoryNameById getCategoryNameByLink
      groupedArticles handleProfile loadGuides loadLatestGuides replaceChars saveLastViewedArticle
      setDrawerArticle setSelectedMenuId`,
    instalments: 'filteredBanksList instalmentOptions loadFinishedInstalment',
    login: 'getRedirectRoute setRedirectRoute',
    loyalty: 'sendPromotionImpressionEvent setAccountPlusStillActiveModalAvailability',
    menu: 'loadDataForProductListCategoryId',
    navigation: 'getParam getProperty',
    notifications: 'markAllMessagesAsRead setRequestPermission',
    olderCheckout: `
      changeStateFormDelivery clearAddressForm clearDeliveryForm clearInvoiceForm clearTransportAddress
      companyRule getDefaultAddressByType getEmptyGusField handleClickBack nipRule removeAirConditionerAddress
      setForceBtnEnabledValue setOpenPaymentCompatibilityDrawer setOverwriteDefaultAddressValue
      setRecipientShowNip setSplitModalVisible usesCourierDelivery`,
    opinions: 'setAcceptedConsents setReviewsToAddLimit toggleFormVisible updateFormValues',
    order: `
      allPaid checkIfMpsPaymentIsPaid checkIfOrderPaymentIsPaid checkIfPaymentIsPaidSimple checkMillenniumStatus
      currentProcessedPaymentId executePayment forceSimpleFooter getAndRemoveOrdersData getCardsHashFromPayment
      getOrderDataById getOrderPromoCode handleGtmChange hasInpostPickupPointPayments hasWireTransferPayments
      isOrderCompleted isSingleOrder loadFinishedPayment loadUserOrder mpsPayment ordersWithTypeOrder
      proceedPayment retrieveReturnPaymentLink savePaymentRedirectUrl sendOrdersAnalytics setPaymentErrorCode
      setRedirectLink showGiftCardInfo`,
    orderPayment: 'setP24ModalVisible',
    payment: 'checkNumberOfConfirmRequests restoreSelectedBankFromStorage',
    points: `
      deliveryContent exposureContent findByAddress findInRadius isDpdPudo isHereMap isPos isVisibleOnDesktop
      isVisibleOnMobile minimalDeliveryZoom minimalDpdZoom openDetailsDrawer pickupContent pointsDeliveryLimit
      pointsDpdLimit saveSelectedPoint setBusyState setModalState setPointFromCart setPointFromState
      setProductStock setSelectedPointFromCart setSubmitted shouldSetPointFromState
      transformDpdPointToDeliveryPickupPoint transportCompletedTitle`,
    product: `
      getPromoPrice loadEnergyClassesForSets loadProductByHash loadProductRelationsByHash setStateDescription`,
    productPage: `
      getAccessoriesByProductId setImpressionEventSent setImpressionEventSentV2`,
    productServices: `
      isGiftWrapService isGiftWrapServiceV2 removeSelectedServicesV2 selectServiceV2FromUserStorage
      servicesV2Advantages`,
    promotions: 'getCampaignId getGratisItemsForCartElement',
    rating: 'isSession toggleRateAppDrawer',
    recommendations: 'getLastViewedRequest getLastViewedRequestGql',
    sdk: 'getPerPageByCarouselOptions servicesState',
    search: 'setNotResult',
    sellers: 'getOfferMarketPlaceSellerData getTransformedSellerData mapMarketPlaceSeller',
    synerise: 'getUserUUIDForJWTTokenGeneration startLoading',
    toolbar: 'formValid loadCurrentState setClientName setInjectIntoIsland setSSR storageFeatureFlags',
    ui: `
      addOverflowHiddenElements firstFocusableElementInVisibleBanner focusableDOMElements
      getAriaLabelTextForRating getDayNames getMonthDays getMonthNames installDarkThemeTestApi
      isDeviceNotInitialized isSystemZoom125Percent moveFocusDirectlyToElement moveFocusToSection
      restoreOverflowHiddenElements`,
    warranties: `
      findAndSelectNewPossiblePeriodOption findAndSelectWarrantyForNewPayment
      findAndSelectWarrantyToCurrentWarranty findWarrantyInStructureById getFilteredServicesForSet
      getFilteredServicesForSingleItem getVisibleAttributes getWarrantiesGroups groupedWarrantiesEnabled
      hidePaymentModal operatorAdditionalWarrantiesGroup operatorBasicWarrantiesGroup resetSelectedPeriodOption
      selectClientType selectManufacturerWarranty showPaymentModal`,
    wishList: 'currentPageProductsIds isProductOnWishList totalPagesRemote',
  },
};
