/** A guest has no customer card. */
export class PendingCustomerCardService {
  setCustomerCardVisible(_isVisible: boolean): void {}
}
