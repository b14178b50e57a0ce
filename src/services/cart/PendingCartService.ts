/**
 * Offers the calls of a cart without any effect: each method resolves at once with nothing and the
 * count stays 0, so callers can await them as usual.
 */
interface LinkedItem {
  offer: { id: number };
  transport_type: string;
}

/** An empty cart, until one can be filled. */
export class PendingCartService {
  readonly count: number = 0;

  async reloadCart(): Promise<void> {}

  async addToCart(
    _item: LinkedItem,
    _options: { reloadCart: boolean; reloadAlerts: boolean; isFromLink: boolean },
  ): Promise<void> {}

  async addToCartByIds(_productIds: number[]): Promise<void> {}

  async addSharedItemsToCart(_url: URL): Promise<void> {}

  async addSharedCartByHash(_hash: string): Promise<void> {}
}
