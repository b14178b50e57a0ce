import type { View } from '@/framework/navigation/ViewRegistry';
import { ViewName } from '@/services/navigation/viewNames';

const NEW_INPUTS = { newUIInput: true };

/** The pages of the help centre that hold nothing but texts. */
const helpTopic = () => import('../View/HelpCenter/HelpTopic.vue');

/** Two names for one page, while complaints can't be filed here. */
const complaintsTemporary = () => import('../View/Complaints/ComplaintsTemporary.vue');

/** Each loads when it is first opened. The two that nearly every start shows are in firstViews.ts. */
export const views: View[] = [
  [
    ViewName.HOME_NOTIFICATIONS,
    () => import('../View/Notifications/NotificationsView.vue'),
    { needs: ['Notifications'] },
  ],
  [ViewName.WELCOME_SCREEN, () => import('../View/Welcome/WelcomeScreen.vue'), { needs: ['Welcome', 'Login'] }],
  [
    ViewName.SPLASH_SCREEN,
    () => import('../View/Splash/SplashScreen.vue'),
    { needs: ['Welcome', 'Analytics', 'Notifications'] },
  ],
  [ViewName.PRODUCT_LIST, () => import('../View/Catalogue/ProductList.vue'), { needs: ['Catalogue'] }],
  [
    ViewName.MARKETPLACE_PRODUCT_LIST,
    () => import('../View/Catalogue/MarketplaceProductList.vue'),
    { needs: ['Catalogue'] },
  ],
  [
    ViewName.PRODUCT_SHOW,
    () => import('../View/ProductPage/ProductShow.vue'),
    {
      needs: ['ProductPage', 'Instalments', 'ProductServices', 'Warranties', 'Buyback', 'Precart', 'Points'],
      unshownParams: ['productName'],
    },
  ],
  [
    ViewName.PRODUCT_COMPARISON,
    () => import('../View/Comparison/ProductComparison.vue'),
    { needs: ['Comparison', 'Precart'] },
  ],
  [
    ViewName.PRODUCT_COMPARISON_SAVE_LOGIN,
    () => import('../View/Comparison/ComparisonSaveLogin.vue'),
    { needs: ['Login'] },
  ],
  [
    ViewName.PRODUCT_SHARED_COMPARISON,
    () => import('../View/Comparison/SharedComparison.vue'),
    { needs: ['Comparison', 'Precart'] },
  ],
  [ViewName.CATEGORIES, () => import('../View/Categories/Categories.vue')],
  [ViewName.CATEGORY_MENU_ITEM, () => import('../View/Categories/MenuItem.vue')],
  [ViewName.CATEGORY_GRID, () => import('../View/Categories/CategoryGrid.vue')],
  [ViewName.SEARCH, () => import('../View/Search/SearchPage.vue'), { needs: ['Search'] }],
  [ViewName.SEARCH_EMPTY, () => import('../View/Search/SearchEmptyPage.vue'), { needs: ['Search'] }],
  [ViewName.SEARCH_CENSORED, () => import('../View/Search/SearchCensoredPage.vue'), { needs: ['Search'] }],
  [
    ViewName.FILTERS_MODAL_DESCRIPTION,
    () => import('../View/Catalogue/FilterDescription.vue'),
    { needs: ['Catalogue'] },
  ],
  [ViewName.CHECKOUT_LOGIN, () => import('../View/Checkout/MarketplaceLogin.vue'), { needs: ['Cart', 'Login'] }],
  [
    ViewName.CART,
    () => import('../View/Cart/MarketplaceIndex.vue'),
    { needs: ['Cart', 'ProductServices', 'Warranties', 'Precart'] },
  ],
  [ViewName.CART_CONFIRMATION, () => import('../View/Order/MarketplaceConfirmation.vue'), { needs: ['Order'] }],
  [ViewName.CART_ADDRESS_FORM, () => import('../View/Checkout/MarketplaceAddress.vue'), { needs: ['Address'] }],
  [ViewName.CART_TRANSPORT, () => import('../View/Delivery/MarketplaceTransport.vue'), { needs: ['Delivery'] }],
  [ViewName.CART_PAYMENT, () => import('../View/Checkout/MarketplacePaymentStep.vue'), { needs: ['Payment'] }],
  [ViewName.CART_DELIVERY, () => import('../View/Delivery/MarketplaceTransport.vue'), { needs: ['Delivery'] }],
  [ViewName.CART_SUMMARY, () => import('../View/Order/MarketplaceSummary.vue'), { needs: ['Order'] }],
  [ViewName.CART_PAYMENT_GIFT_CARD, () => import('../View/Checkout/PaymentGiftCards.vue'), { needs: ['Payment'] }],
  [
    ViewName.CART_PRODUCT_SERVICES_MODAL,
    () => import('../View/ProductServices/MarketplaceProductServicesModal.vue'),
    { needs: ['ProductServices'] },
  ],
  [ViewName.ORDER_PAYMENT_CARD, () => import('../View/OrderPayment/PaymentCard.vue'), { needs: ['Order'] }],
  [ViewName.ORDER_PAYMENT_LEASING, () => import('../View/OrderPayment/PaymentLeasing.vue'), { needs: ['Order'] }],
  [
    ViewName.ORDER_PAYMENT_LEASING_REDIRECT,
    () => import('../View/OrderPayment/PaymentLeasingRedirect.vue'),
    { needs: ['Order'] },
  ],
  [
    ViewName.ORDER_PAYMENT_INSTALLMENT,
    () => import('../View/OrderPayment/PaymentInstallment.vue'),
    { needs: ['Order'] },
  ],
  [
    ViewName.ORDER_PAYMENT_INSTALLMENT_REDIRECT,
    () => import('../View/OrderPayment/PaymentInstallmentRedirect.vue'),
    { needs: ['Order'] },
  ],
  [
    ViewName.ORDER_PAYMENT_REDIRECT,
    () => import('../View/OrderPayment/MarketplacePaymentRedirect.vue'),
    { needs: ['Order'] },
  ],
  [ViewName.ORDER_PAYMENT_SUCCESS, () => import('../View/Order/MarketplaceConfirmation.vue'), { needs: ['Order'] }],
  [ViewName.ORDER_PAYMENT_ERROR, () => import('../View/OrderPayment/PaymentError.vue'), { needs: ['Order'] }],
  [ViewName.ORDER_PAYMENT_APPLE_PAY, () => import('../View/OrderPayment/PaymentApplePay.vue'), { needs: ['Order'] }],
  [ViewName.ORDER_PAYMENT_GOOGLE_PAY, () => import('../View/OrderPayment/PaymentGooglePay.vue'), { needs: ['Order'] }],
  [ViewName.ORDER_PAYMENT_DIRECT_BLIK, () => import('../View/Order/MarketplaceConfirmation.vue'), { needs: ['Order'] }],
  [ViewName.ORDER_CHANGE_PAYMENT_METHOD, () => import('../View/Order/PaymentChangeMethod.vue'), { needs: ['Order'] }],
  [ViewName.ORDER_PAYMENT_PENDING, () => import('../View/OrderPayment/PaymentPending.vue'), { needs: ['Order'] }],
  [ViewName.ACCOUNT, () => import('../View/Account/Account.vue'), { needs: ['Account', 'Login', 'Loyalty'] }],
  [ViewName.ACCOUNT_REGISTRATION, () => import('../View/Login/AccountRegistration.vue'), { needs: ['Login'] }],
  [ViewName.ACCOUNT_FORGOT_PASSWORD, () => import('../View/Login/AccountForgotPassword.vue'), { needs: ['Login'] }],
  [
    ViewName.ACCOUNT_FORGOT_PASSWORD_CONFIRMED,
    () => import('../View/Login/AccountForgotPasswordConfirmed.vue'),
    { needs: ['Login'] },
  ],
  [
    ViewName.ACCOUNT_GIFT_CARDS,
    () => import('../View/GiftCards/GiftCards.vue'),
    { params: NEW_INPUTS, needs: ['GiftCards'] },
  ],
  [ViewName.ACCOUNT_SECURITY, () => import('../View/Account/AccountSecurity.vue'), { needs: ['Security'] }],
  [
    ViewName.ACCOUNT_ORDER,
    () => import('../View/CustomerOrders/OrderDetails.vue'),
    { needs: ['CustomerOrders', 'Account', 'Product', 'DynamicForms'] },
  ],
  [
    ViewName.ACCOUNT_ORDERS,
    () => import('../View/CustomerOrders/Orders.vue'),
    { needs: ['CustomerOrders', 'Product', 'DynamicForms'] },
  ],
  [
    ViewName.ACCOUNT_BILLING_DOCUMENTS,
    () => import('../View/BillingDocuments/BillingDocuments.vue'),
    { needs: ['BillingDocuments'], params: NEW_INPUTS },
  ],
  [
    ViewName.ACCOUNT_RECEIPT_DETAILS,
    () => import('../View/BillingDocuments/ReceiptDetails.vue'),
    { needs: ['BillingDocuments', 'Account'] },
  ],
  [ViewName.ACCOUNT_COMPARISON, () => import('../View/Comparison/Comparison.vue'), { needs: ['Comparison'] }],
  [
    ViewName.ACCOUNT_COMPARISON_DETAILS,
    () => import('../View/Comparison/ComparisonDetails.vue'),
    { needs: ['Comparison', 'Precart'] },
  ],
  [
    ViewName.ACCOUNT_DISCOUNT_COUPONS,
    () => import('../View/Coupons/DiscountCoupons.vue'),
    { needs: ['Coupons', 'Fields', 'SyneriseCommon'] },
  ],
  [ViewName.ACCOUNT_WISHLIST, () => import('../View/WishList/WishList.vue'), { needs: ['WishList', 'Precart'] }],
  [
    ViewName.ACCOUNT_LAST_SEEN,
    () => import('../View/Recommendations/LastSeen.vue'),
    { needs: ['Recommendations', 'SyneriseCommon'] },
  ],
  [ViewName.ACCOUNT_MY_DATA, () => import('../View/Account/MyData.vue'), { needs: ['MyData'] }],
  [
    ViewName.ACCOUNT_TRACKING_ORDER,
    () => import('../View/CustomerOrders/TrackingOrder.vue'),
    { needs: ['CustomerOrders', 'Account', 'Forms'] },
  ],
  [ViewName.ACCOUNT_REVIEWS, () => import('../View/Opinions/Reviews.vue'), { needs: ['Account', 'Opinions'] }],
  [
    ViewName.ACCOUNT_ADD_REVIEW,
    () => import('../View/Opinions/AddReview.vue'),
    { needs: ['Opinions'], params: NEW_INPUTS },
  ],
  [
    ViewName.ACCOUNT_INVOICE_DETAILS,
    () => import('../View/BillingDocuments/InvoiceDetails.vue'),
    { needs: ['BillingDocuments', 'Account'] },
  ],
  [
    ViewName.ACCOUNT_ACCOUNT_PLUS_DETAILS,
    () => import('../View/Loyalty/AccountPlusDetails.vue'),
    { needs: ['Account', 'Loyalty'] },
  ],
  [ViewName.ACCOUNT_REGULATIONS, () => import('../View/Contact/Regulations.vue'), { needs: ['Contact', 'Account'] }],
  [
    ViewName.ACCOUNT_APPLICATION_SETTINGS,
    () => import('../View/Notifications/ApplicationSettings.vue'),
    { needs: ['Notifications'] },
  ],
  [ViewName.ACCOUNT_RETURNS, () => import('../View/Returns/Returns.vue'), { needs: ['Returns'] }],
  [ViewName.ACCOUNT_RETURN_DETAILS, () => import('../View/Returns/ReturnDetails.vue'), { needs: ['Returns'] }],
  [
    ViewName.ACCOUNT_RETURNS_PRODUCT_DETAILS,
    () => import('../View/Returns/ReturnsProductDetails.vue'),
    { needs: ['Returns'] },
  ],
  [ViewName.ACCOUNT_RETURNS_FIRST_STEP, () => import('../View/Returns/ReturnsFirstStep.vue'), { needs: ['Returns'] }],
  [ViewName.ACCOUNT_RETURNS_THIRD_STEP, () => import('../View/Returns/ReturnsThirdStep.vue'), { needs: ['Returns'] }],
  [ViewName.ACCOUNT_RETURNS_SECOND_STEP, () => import('../View/Returns/ReturnsSecondStep.vue'), { needs: ['Returns'] }],
  [ViewName.ACCOUNT_RETURNS_CONFIRMED, () => import('../View/Returns/ReturnsConfirmed.vue'), { needs: ['Returns'] }],
  [ViewName.ACCOUNT_REPORT_ERROR, () => import('../View/Contact/ReportError.vue'), { needs: ['Contact'] }],
  [
    ViewName.ACCOUNT_NOTIFICATIONS,
    () => import('../View/Notifications/NotificationsView.vue'),
    { needs: ['Notifications'] },
  ],
  [
    ViewName.ACCOUNT_COMPLAINTS,
    () => import('../View/Complaints/Complaints.vue'),
    { needs: ['Complaints', 'Help', 'SDK'] },
  ],
  [
    ViewName.ACCOUNT_COMPLAINTS_PREVIEW,
    () => import('../View/Complaints/ComplaintsListPage.vue'),
    { needs: ['Account', 'Complaints', 'CustomerOrders', 'SDK'] },
  ],
  [ViewName.ACCOUNT_COMPLAINTS_TMP, complaintsTemporary, { needs: ['Complaints'] }],
  [ViewName.ACCOUNT_COMPLAINTS_PREVIEW_TMP, complaintsTemporary, { needs: ['Complaints'] }],
  [ViewName.ACCOUNT_CONTACT, () => import('../View/Contact/AccountContact.vue'), { needs: ['Contact'] }],
  [
    ViewName.ACCOUNT_CONTACT_REGULATIONS_AND_RULES,
    () => import('../View/Contact/Regulations.vue'),
    { needs: ['Contact', 'Account'] },
  ],
  [
    ViewName.COMPLAINT_DETAILS,
    () => import('../View/Complaints/ComplaintDetails.vue'),
    { needs: ['Complaints', 'CustomerOrders'] },
  ],
  [
    ViewName.COMPLAINT_DATA_STEP,
    () => import('../View/Complaints/ComplaintDataStep.vue'),
    { needs: ['ComplaintWizard'] },
  ],
  [
    ViewName.COMPLAINT_SUMMARY_STEP,
    () => import('../View/Complaints/ComplaintSummaryStep.vue'),
    { needs: ['ComplaintWizard'] },
  ],
  [
    ViewName.COMPLAINT_THANK_YOU_PAGE,
    () => import('../View/Complaints/ComplaintThankYouPage.vue'),
    { needs: ['Account', 'ComplaintWizard', 'CustomerOrders', 'SDK', 'Sellers'] },
  ],
  [
    ViewName.COMPLAINT_CATEGORIES,
    () => import('../View/Complaints/ComplaintsCategories.vue'),
    { needs: ['ComplaintWizard'] },
  ],
  [
    ViewName.COMPLAINT_REASON_STEP,
    () => import('../View/Complaints/ComplaintReasonStep.vue'),
    { needs: ['ComplaintWizard'] },
  ],
  [
    ViewName.COMPLAINT_DESCRIPTION_STEP,
    () => import('../View/Complaints/ComplaintDescriptionStep.vue'),
    { needs: ['ComplaintWizard'] },
  ],
  [ViewName.HELP_CENTER, () => import('../View/HelpCenter/HelpCenter.vue'), { needs: ['Help'] }],
  [ViewName.HELP_CENTER_SHIPMENT_RECEIVE_RULES, helpTopic, { needs: ['Help'] }],
  [
    ViewName.HELP_CENTER_TRACK_ORDER,
    () => import('../View/HelpCenter/TrackOrder.vue'),
    { needs: ['Help', 'CustomerOrders', 'Forms'] },
  ],
  [ViewName.HELP_CENTER_ASSEMBLY_AND_INSTALLATION, helpTopic, { needs: ['Help'] }],
  [ViewName.HELP_CENTER_SMARTPHONE_REPAIR, helpTopic, { needs: ['Help'] }],
  [ViewName.HELP_CENTER_PAYMENTS, helpTopic, { needs: ['Help'] }],
  [ViewName.HELP_CENTER_FOR_COMPANIES, helpTopic, { needs: ['Help'] }],
  [ViewName.HELP_CENTER_TEACHER_VOUCHER, helpTopic, { needs: ['Help'] }],
  [ViewName.HELP_CENTER_WARRANTIES, helpTopic, { needs: ['Help'] }],
  [ViewName.HELP_CENTER_GIFT_CARD, helpTopic, { needs: ['Help'] }],
  [ViewName.HELP_CENTER_GIFT_WRAPPING, helpTopic, { needs: ['Help'] }],
  [
    ViewName.HELP_CENTER_RETURNS,
    () => import('../View/HelpCenter/HelpCenterReturns.vue'),
    { needs: ['Help', 'Login', 'Returns', 'SDK'] },
  ],
  [ViewName.HELP_CENTER_QX_PLUS, helpTopic, { needs: ['Help'] }],
  [ViewName.HELP_CENTER_DISCOUNT_CODES, helpTopic, { needs: ['Help'] }],
  [ViewName.LANDING_PAGE_INTERNAL, () => import('../View/Content/InternalLandingPage.vue'), { needs: ['SDK'] }],
  [ViewName.GUIDE_PAGE, () => import('../View/Guide/GuidePage.vue'), { needs: ['Help', 'SDK'] }],
  [ViewName.GUIDE_CATEGORY, () => import('../View/Guide/GuideCategory.vue'), { needs: ['Help'] }],
  [
    ViewName.RATE_APP_WHAT_CAN_WE_IMPROVE,
    () => import('../View/Rating/WhatCanWeImprove.vue'),
    { needs: ['Rating', 'DynamicForms'] },
  ],
];
