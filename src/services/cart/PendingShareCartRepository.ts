/** Shares nothing until there is a cart to fill. */
export class PendingShareCartRepository {
  async addItemsByUrlShare(_items: Record<string, string | null>): Promise<void> {}
}
