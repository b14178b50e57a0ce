/** Without a placed order there is nothing left to pay. */
export class PendingMarketplacePaymentManagerService {
  readonly hasAllPaymentsFinished: boolean = true;
}
