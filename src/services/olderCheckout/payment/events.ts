/** The customer wants to choose the bank that the payment lacks. */
export class OpenBanksModalEvent {}
