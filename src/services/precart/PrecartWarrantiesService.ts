import { inject } from '@/framework/ioc';
import type { CartService } from '@/services/cart/CartService';
import { CartLocation } from '@/services/cart/contract/constants';
import { Cart } from '@/services/cart/identifiers';
import type { Offer } from '@/services/product/records';
import { warrantyV1Of } from '@/services/warranties/cartWarranties';
import { Warranties } from '@/services/warranties/identifiers';
import type { ChosenWarranty, LineWarrantiesService } from '@/services/warranties/LineWarrantiesService';
import type { WarrantyOptionV1 } from '@/services/warranties/contract/records';
import type { WarrantiesGroupsService } from '@/services/warranties/WarrantiesGroupsService';
import type { WarrantiesService } from '@/services/warranties/WarrantiesService';

/** What is chosen for an offer. */
export interface WarrantiesChoice {
  offer: Offer;
  chosen: ChosenWarranty[];
  chosenV1: WarrantyOptionV1 | null;
  subItemsIds: number[];
}

/** Sends the warranties that were chosen on the product page or in the pre-cart. */
export class PrecartWarrantiesService {
  @inject(Cart.CartService) readonly gCartService!: CartService;
  @inject(Warranties.WarrantiesGroupsService) readonly gWarrantiesGroupsService!: WarrantiesGroupsService;
  @inject(Warranties.LineWarrantiesService) readonly gLineWarrantiesService!: LineWarrantiesService;

  /** As it is now: it ends when the pre-cart is left. */
  choiceFor(offer: Offer, warranties: WarrantiesService): WarrantiesChoice {
    return {
      offer,
      chosen: warranties.holdsWarrantiesOf(offer) ? chosenIn(warranties) : [],
      chosenV1: this.gWarrantiesGroupsService.selectedWarranty,
      subItemsIds: (warranties.warrantiesData ?? []).flatMap((it) => it.productOffer?.id ?? []),
    };
  }

  /** The added line is known once `cartRead` has completed. A refusal is told to the customer. */
  async addWarrantiesToCart(choice: WarrantiesChoice, cartRead: Promise<void>): Promise<void> {
    const { offer, chosen, chosenV1, subItemsIds } = choice;
    if (chosen.length === 0 && !chosenV1) return;

    await cartRead;
    // Its failure shows as a warranty that can't be added.
    if (!this.gLineWarrantiesService.lineOf(offer)) await this.gCartService.loadCart(CartLocation.LIST);
    if (this.checkIfSelectedWarrantyIsInCart(offer, subItemsIds)) {
      this.gLineWarrantiesService.refuseAdd();
      return;
    }
    if (chosen.length > 0) await this.gLineWarrantiesService.add(offer, chosen);
    if (chosenV1 && !warrantyV1Of(this.gLineWarrantiesService.lineOf(offer)))
      await this.gLineWarrantiesService.addV1(offer, chosenV1);
  }

  /** The product's line has a warranty for another offer than those chosen for, and a write would replace it. */
  private checkIfSelectedWarrantyIsInCart(offer: Offer, subItemsIds: number[]): boolean {
    const lines = this.gLineWarrantiesService;
    return lines.warrantiesOf(lines.lineOf(offer)).some(({ offer_id }) => !subItemsIds.includes(offer_id));
  }
}

function chosenIn(warranties: WarrantiesService): ChosenWarranty[] {
  return warranties.getIdsProductsWithWarranty().flatMap((offerId) => {
    const option = warranties.selectedWarranty(offerId);
    const groupName = warranties.selectedWarrantyGroup(offerId)?.name ?? '';
    return option ? { offerId, option, groupName, list: warranties.findWarranty(offerId)?.selectedWarrantySource } : [];
  });
}
