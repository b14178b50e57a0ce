import { CompareGroups } from './CompareGroups';

/** The groups of somebody else's link. They have nothing to do with the customer's own. */
export class SharedCompareGroups extends CompareGroups {
  /** Takes the products' identifiers joined with commas; whatever else the link holds is passed over. */
  async loadGroupsFromSharedLink(ids: string): Promise<void> {
    const productIds = [...new Set(ids.split(',').map(Number))].filter((id) => Number.isSafeInteger(id) && id > 0);
    if (productIds.length === 0) return this.setGroups({ groups: [] });
    const request = this.gCompareProductsRepository.getProductsById(productIds);
    await this.load(request, 'loadGroupsFromSharedLink', 'Cannot load groups from shared link');
  }
}
