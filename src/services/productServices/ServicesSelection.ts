import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { TranslationService } from '@/framework/translation/TranslationService';
import { getOfferItemId, getServiceGroupName } from '@/services/product/offer/OfferHelpers';
import { UI } from '@/services/ui/identifiers';
import type { SnackbarService } from '@/services/ui/SnackbarService';
import { ServiceInternalCode } from './constants';
import type { ServiceRecordV1, ServiceRecordV2 } from './contract/records';
import { isFoilV1 } from './serviceRules';
import { ServicesCatalogue } from './ServicesCatalogue';

/** Where a choice is kept that names no offer. */
const ANY_OFFER = 0;

/** The second layer of `ServicesService`: what is ticked on a product page. It goes to the cart with the offer. */
export abstract class ServicesSelection extends ServicesCatalogue {
  @inject(UI.SnackbarService) readonly gSnackbarService!: SnackbarService;
  @inject(Korvo.TranslationService) readonly gTranslationService!: TranslationService;

  /** The analytics list in which each second-generation service was ticked, by its id. */
  readonly list: Record<number, string> = {};

  get selectedServicesV2(): ServiceRecordV2[] {
    return this.cartServicesV2.filter((service) => this.isSelectedV2(service));
  }

  isSelected({ id }: Pick<ServiceRecordV1, 'id'>): boolean {
    return this.fState.selectedServicesIds.includes(id);
  }

  isSelectedV2({ id }: Pick<ServiceRecordV2, 'id'>): boolean {
    return this.fState.selectedServicesV2Ids.includes(id);
  }

  /** Another service of the group is ticked. */
  isServiceDisabled(groupName: string): boolean {
    return this.fState.selectedServicesGroups.includes(groupName);
  }

  /** Ticks or unticks a first-generation service, with all that follows for its group. */
  toggleService(service: ServiceRecordV1, listName?: string): void {
    const wasSelected = this.isSelected(service);
    this.addServiceGroup(getServiceGroupName(service), wasSelected);
    if (isFoilV1(service)) this.setPhoneFoilService(service, listName);
    else if (wasSelected) this.unsetService(service);
    else this.setService(service, listName);
  }

  setService(service: ServiceRecordV1, listName?: string): void {
    if (this.isSelected(service)) return;
    this.fState.selectedServicesIds.push(service.id);
    if (listName) this.fState.servicesSource.set(getOfferItemId(service), listName);
    this.announce('Product.ProductService.snackbar.success');
  }

  unsetService(service: ServiceRecordV1): void {
    if (!this.isSelected(service)) return;
    this.fState.selectedServicesIds = this.fState.selectedServicesIds.filter((id) => id !== service.id);
    this.fState.servicesSource.delete(getOfferItemId(service));
    this.announce('Product.ProductService.snackbar.remove');
  }

  clearSelectedServices(): void {
    this.fState.selectedServicesIds = [];
  }

  /** They have gone into the cart with their offer. */
  forgetSelected(): void {
    this.clearSelectedServices();
    Object.assign(this.fState, { selectedServicesGroups: [], selectedPhoneFoil: null, selectedServicesDataV2: {} });
  }

  addServiceGroup(groupName: string | null, isRemoving = false): void {
    if (!groupName || groupName === ServiceInternalCode.PROTECTIVE_FOIL) return;
    const others = this.fState.selectedServicesGroups.filter((name) => name !== groupName);
    this.fState.selectedServicesGroups = isRemoving ? others : [...others, groupName];
  }

  /** One foil at most; the ticked one is unticked. */
  setPhoneFoilService(service: ServiceRecordV1, listName?: string): void {
    if (!isFoilV1(service)) return;
    const before = this.fState.selectedPhoneFoil;
    if (before) this.unsetService(before);
    this.fState.selectedPhoneFoil = before?.id === service.id ? null : service;
    if (this.fState.selectedPhoneFoil) this.setService(service, listName);
  }

  /** Takes the place of what was ticked in the service's configuration group. */
  setProductServiceV2(service: ServiceRecordV2, listName?: string, offerId = ANY_OFFER): void {
    const wasSelected = this.isSelectedV2(service);
    this.storeServiceV2(service, offerId, this.getServiceV2ConfigurationGroup(service)?.service_ids);
    if (wasSelected) return;
    if (listName) this.fState.servicesSource.set(service.erp_index, listName);
    this.announce('Product.ProductService.snackbar.success');
  }

  unsetServiceV2(service: ServiceRecordV2): void {
    for (const offerId of Object.keys(this.fState.selectedServicesDataV2)) {
      this.dropServicesV2(Number(offerId), [service.id]);
    }
    this.fState.servicesSource.delete(service.erp_index);
    this.announce('Product.ProductService.snackbar.remove');
  }

  /** Writes the choice without a word to the customer; the service takes the place of its `rivalIds`. */
  storeServiceV2(service: ServiceRecordV2, offerId: number, rivalIds: number[] = []): void {
    for (const key of [ANY_OFFER, offerId]) this.dropServicesV2(key, [service.id, ...rivalIds]);
    const { selectedServicesDataV2: chosen } = this.fState;
    chosen[offerId] = [...(chosen[offerId] ?? []), service];
  }

  /** All of the offer's when no `ids` are given. An offer without a choice has no key. */
  dropServicesV2(offerId: number, ids?: number[]): void {
    const { selectedServicesDataV2: chosen } = this.fState;
    const rest = ids ? (chosen[offerId] ?? []).filter(({ id }) => !ids.includes(id)) : [];
    if (rest.length > 0) chosen[offerId] = rest;
    else delete chosen[offerId];
  }

  private announce(key: string): void {
    this.gSnackbarService.info({ message: this.gTranslationService.translate(key) });
  }
}
