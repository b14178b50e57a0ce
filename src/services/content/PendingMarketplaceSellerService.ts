/** Knows no seller yet. */
export class PendingMarketplaceSellerService {
  async loadSeller(_id: number): Promise<void> {}

  getSeller(_id: number): { sellerId: number; name: string } | null {
    return null;
  }
}
