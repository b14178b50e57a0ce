// Until customers can rate what they have bought, no order has anything to rate.

export class PendingCustomerReviewsService {
  /** The products of the listed orders that wait for a review. */
  readonly state: { isLoading: boolean; productsOfOrders: { product_id: number }[] } = {
    isLoading: false,
    productsOfOrders: [],
  };

  /** Apart from the pages of the reviews' own screen. */
  async loadReviewsOfOrders(_orderNumbers: string[]): Promise<void> {}
}

export class PendingMassOpinionsService {
  /** Rated since the application was started. */
  readonly state: { isLoadingData: boolean; productIdsWithOpinions: number[] } = {
    isLoadingData: false,
    productIdsWithOpinions: [],
  };
}

export class PendingAddOpinionsDrawerService {
  setProductIds(_ids: number[]): void {}
  render(): void {}
  show(): void {}
}
