// The numbers by which reports know the steps of the checkout, by route.

/** Of the application. */
export const MOBILE_STEPS: Record<string, number | undefined> = {
  'Checkout:Cart': 1,
  'Checkout:Login': 2,
  'Cart:Transport': 3,
  'Checkout:DeliveryCalendar': 4,
  'Cart:Payment': 5,
  'Checkout:Address': 6,
  'Checkout:Summary': 7,
  'Order:PaymentInstallment': 8,
  'Order:PaymentLeasing': 8,
  'Order:PaymentCard': 8,
  'Order:OrderConfirmation': 8,
  'Order:PaymentInstallmentRedirect': 9,
  'Order:PaymentLeasingRedirect': 9,
  'Order:OrderPaymentPending': 9,
};

/** Of the web shop, whose routes some views of the application go by. */
export const WEB_STEPS: Record<string, number | undefined> = {
  'Checkout:Cart': 1,
  'Checkout:Account': 2,
  'Checkout:Transport': 3,
  'Checkout:DeliveryCalendar': 4,
  'Checkout:Payment': 5,
  'Checkout:Address': 6,
  'Order:OrderConfirmation': 6,
  'Checkout:Summary': 7,
  'Order:OrderConfirmationNew': 8,
  'Order:OrderPaymentTPayCard': 8,
  'Order:OrderPaymentWireTransfer': 8,
  'Order:OrderPaymentTeacherVoucher': 8,
  'Order:OrderPaymentApplePay': 8,
  'Order:OrderPaymentDefault': 8,
};

/** Of the forms for instalments and leasing. */
export const FORM_STEPS: Record<string, number | undefined> = {
  'Installment:InstallmentsCalculation': 1,
  'Order:OrderInstalmentsForm': 1,
  'Order:OrderLeasingForm': 1,
  'Installment:InstallmentsAgreement': 2,
  'Order:OrderInstalmentsSubmit': 2,
  'Installment:InstallmentConsents': 3,
  'Installment:InstallmentsDecision': 4,
  'Installment:IdentityConfirmation': 5,
  'Installment:SigningAgreement': 6,
  'Installment:Confirmation': 7,
};
