import { watch } from 'vue';
import { Ondrel } from '@/api/identifiers';
import type { OndrelRequestStorage } from '@/api/OndrelRequestStorage';
import { LongAbsenceEvent } from '@/framework/events/appEvents';
import { OnEvent } from '@/framework/events/OnEvent';
import { OnInit } from '@/framework/events/OnInit';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { UserStorage } from '@/framework/storage/UserStorage';
import type { PageChoices } from '@/services/cart/AddToCartService';
import { CustomerAfterLoadUserProfileEvent } from '@/services/customer/events';
import type { Offer } from '@/services/product/records';
import { ProductServices } from '@/services/productServices/identifiers';
import type { ServicesService } from '@/services/productServices/ServicesService';
import { Warranties } from '@/services/warranties/identifiers';
import type { WarrantiesService } from '@/services/warranties/WarrantiesService';
import type { ProductShowGiftCardService } from './giftCard/ProductShowGiftCardService';
import type { ProductShowNewGiftCardService } from './giftCard/ProductShowNewGiftCardService';
import { ProductPage } from './identifiers';
import type { ProductShowService } from './ProductShowService';

const STORAGE_KEY = 'ProductPage:choices';
const KEPT_PRODUCTS = 20;
/** After the page was last open: what was chosen weeks ago would be bought unseen. */
const KEPT_FOR = 24 * 60 * 60_000;

/** By offer, since each item of a set has its own. Names and prices are asked for anew. */
type ChosenIds = Record<string, number[]>;

interface KeptChoices {
  productId: number;
  time: number;
  services?: ChosenIds;
  /** The group's id, and the warranty's. */
  warranties?: ChosenIds;
}

/**
 * Where every button that sells a page's product finds what was chosen for it, also one in a drawer over the page.
 * Until the product is in the cart, its choices come back when its page is opened again soon, also after a restart.
 */
export class PageChoicesService {
  @inject(Korvo.UserStorage) readonly gUserStorage!: UserStorage;
  @inject(Ondrel.OndrelRequestStorage) readonly gOndrelRequestStorage!: OndrelRequestStorage;
  @inject(ProductPage.ProductShowGiftCardService) readonly gProductShowGiftCardService!: ProductShowGiftCardService;
  @inject(ProductPage.ProductShowNewGiftCardService) readonly gNewGiftCardService!: ProductShowNewGiftCardService;
  @inject(ProductPage.ProductShowService) readonly gProductShowService!: ProductShowService;
  @inject(ProductServices.ServicesService) readonly gServicesService!: ServicesService;
  @inject(Warranties.WarrantiesService) readonly gWarrantiesService!: WarrantiesService;

  /** Null for a charger, a set or any other product that the page shows. */
  choicesFor({ product_id: productId }: Pick<Offer, 'product_id'>, warrantyList = ''): PageChoices | null {
    if (this.gProductShowService.state.offer?.product_id !== productId) return null;
    return {
      services: this.gServicesService,
      warranties: this.gWarrantiesService,
      oldGiftCard: this.gProductShowGiftCardService,
      newGiftCard: this.gNewGiftCardService,
      warrantyList,
    };
  }

  /** Something goes into the cart with the page's product. */
  get hasChoices(): boolean {
    const { selectedServicesIds, selectedServicesV2Ids } = this.gServicesService.state;
    const warranties = Object.keys(this.chosenWarranties ?? {});
    return [selectedServicesIds, selectedServicesV2Ids, warranties].some((chosen) => chosen.length > 0);
  }

  /** The page has been open all the while. */
  @OnEvent(LongAbsenceEvent)
  keepLonger(): void {
    const { chosenServices: services, chosenWarranties: warranties } = this;
    this.write({ ...(services && { services }), ...(warranties && { warranties }) });
  }

  /** What a lost session has interrupted is back on the phone. */
  @OnEvent(CustomerAfterLoadUserProfileEvent)
  chooseAgain(): void {
    this.chooseServices(this.kept?.services ?? {});
    this.chooseWarranties(this.kept?.warranties ?? {});
  }

  @OnInit()
  keepChoices(): void {
    this.keep('services', () => this.chosenServices, this.chooseServices);
    this.keep('warranties', () => this.chosenWarranties, this.chooseWarranties);
  }

  private get productId(): number | undefined {
    return this.gProductShowService.state.offer?.product_id;
  }

  private get kept(): KeptChoices | undefined {
    return this.readKept().find(({ productId }) => productId === this.productId);
  }

  /** Null until it is known what there is to choose. */
  private get chosenServices(): ChosenIds | null {
    const { servicesV2, state } = this.gServicesService;
    const chosen = Object.entries(state.selectedServicesDataV2);
    return (
      servicesV2 && Object.fromEntries(chosen.map(([offerId, services]) => [offerId, services.map(({ id }) => id)]))
    );
  }

  private get chosenWarranties(): ChosenIds | null {
    const warranties = this.gWarrantiesService;
    if (!warranties.holdsWarrantiesOf(this.gProductShowService.state.offer)) return null;
    const chosen = warranties.getIdsProductsWithWarranty().flatMap((offerId) => {
      const ids = [warranties.selectedWarrantyGroupId(offerId), warranties.selectedWarranty(offerId)?.id];
      return ids.every((id) => typeof id === 'number') ? [[offerId, ids] as const] : [];
    });
    return Object.fromEntries(chosen);
  }

  private readonly chooseServices = (chosen: ChosenIds) => {
    const services = this.gServicesService;
    for (const [offerId, ids] of Object.entries(chosen)) {
      const offered = services.cartServicesV2.filter(({ id }) => ids.includes(id));
      for (const service of offered) services.storeServiceV2(service, Number(offerId));
    }
  };

  private readonly chooseWarranties = (chosen: ChosenIds) => {
    for (const [offerId, [groupId, id]] of Object.entries(chosen))
      this.gWarrantiesService.setSelectedServiceByIds(groupId, id, Number(offerId));
  };

  private keep(part: 'services' | 'warranties', read: () => ChosenIds | null, choose: (chosen: ChosenIds) => void) {
    watch(read, (chosen, before) => {
      if (!chosen) return;
      if (before) this.write({ [part]: chosen });
      else choose(this.kept?.[part] ?? {});
    });
  }

  private write(chosen: Partial<KeptChoices>): void {
    const { productId } = this;
    if (!productId) return;
    const all = this.readKept();
    const kept = all.find((one) => one.productId === productId);
    const now = { ...kept, productId, time: Date.now(), ...chosen };
    const others = all.filter((one) => one !== kept);
    const isEmpty = [now.services, now.warranties].every((ids) => Object.keys(ids ?? {}).length === 0);
    this.writeKept(isEmpty ? others : [now, ...others]);
  }

  /** While somebody else is logged in in another window, what is stored is theirs. */
  private readKept(): KeptChoices[] {
    if (this.gOndrelRequestStorage.isOtherCustomerStored) return [];
    const kept = this.gUserStorage.get<KeptChoices[]>(STORAGE_KEY) ?? [];
    return kept.filter(({ time }) => time > Date.now() - KEPT_FOR);
  }

  private writeKept(kept: KeptChoices[]): void {
    if (this.gOndrelRequestStorage.isOtherCustomerStored) return;
    if (kept.length === 0) this.gUserStorage.remove(STORAGE_KEY);
    else this.gUserStorage.set(STORAGE_KEY, kept.slice(0, KEPT_PRODUCTS), { isBegun: true });
  }
}
