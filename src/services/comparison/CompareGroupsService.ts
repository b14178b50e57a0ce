/*
 * Keeps the customer's groups in step with the comparison list by listening to its events. After
 * an add or a removal the groups are loaded again before the snackbar appears; when the list is
 * cleared or the customer changes, they are just forgotten. Loading and state come from
 * `CompareGroups`.
 */
import { OnEvent } from '@/framework/events/OnEvent';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { TranslationService } from '@/framework/translation/TranslationService';
import { CustomerLeftEvent, LoginSuccessfulEvent } from '@/services/customer/events';
import { UI } from '@/services/ui/identifiers';
import type { SnackbarService } from '@/services/ui/SnackbarService';
import { CompareGroups } from './CompareGroups';
import { AddToCompareEvent, CompareProductsClearedEvent, RemoveFromCompareEvent } from './events';
import { MOST_IN_GROUP, type CompareGroup } from './records';

/** The customer's own comparison, in the groups that the platform sorts it into. */
export class CompareGroupsService extends CompareGroups {
  @inject(Korvo.TranslationService) readonly gTranslationService!: TranslationService;
  @inject(UI.SnackbarService) readonly gSnackbarService!: SnackbarService;

  /**
   * Goes by offer id, while the lookups in `CompareGroups` go by product id. Before the groups are
   * loaded the answer is false.
   */
  isProductOnUserCompareList(offerId: number): boolean {
    return this.groups.some(({ items }) => items.some((item) => item.offer_id === offerId));
  }

  /** Never fails; `state.groups` is null then. */
  loadGroups(): Promise<void> {
    return this.load(this.gCompareProductsRepository.getGroupsList(), 'loadGroups', 'Cannot load groups');
  }

  /** When it fails, the group stays. */
  async removeGroup({ template_id: templateId }: Pick<CompareGroup, 'template_id'>): Promise<void> {
    try {
      await this.gCompareProductsRepository.removeGroup(templateId);
    } catch (error) {
      this.gLogger.warn('CompareGroupsService:removeGroup', 'Cannot remove group', error);
      throw error;
    }
    // Reached once the platform has removed the group. The list is cut here without a new load,
    // and `setGroups` drops the group's offers along with it.
    if (this.fState.groups) this.setGroups({ groups: this.groups.filter((group) => group.template_id !== templateId) });
  }

  @OnEvent(AddToCompareEvent)
  async onAddToCompareEvent({ productId, showSnackbar }: AddToCompareEvent): Promise<void> {
    // The platform decides which group the product joins, so the groups are loaded before the
    // search. When that load fails there are no groups, and the event ends in the warning below
    // without a snackbar.
    await this.loadGroups();
    const group = this.getSimpleItemByProductIdFromCompareGroups(productId);
    if (!group) {
      return this.gLogger.warn('CompareGroupsService:onAddToCompareEvent', 'Cannot find added item group in groups');
    }
    const text = this.gTranslationService.translate('Common.CompareProducts.ProductAddedToComparison');
    if (showSnackbar) this.gSnackbarService.info({ message: `${text} (${group.items_quantity}/${MOST_IN_GROUP})` });
  }

  @OnEvent(RemoveFromCompareEvent)
  async onRemoveFromCompareEvent(): Promise<void> {
    // A failed load doesn't stop the message, because the product had been removed before the
    // event was sent.
    await this.loadGroups();
    const message = this.gTranslationService.translate('Common.CompareProducts.ProductRemovedFromComparison');
    this.gSnackbarService.info({ message });
  }

  /** Whoever shows the groups next loads them again. */
  @OnEvent(CompareProductsClearedEvent)
  @OnEvent(LoginSuccessfulEvent)
  @OnEvent(CustomerLeftEvent)
  onListReplaced(): void {
    this.forget();
  }
}
