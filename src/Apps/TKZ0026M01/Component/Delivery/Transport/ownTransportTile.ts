import type { MarketPlaceCartService } from '@/services/cart/MarketPlaceCartService';
import type { TransportGroup, TransportRadioBlockItem } from '@/services/delivery/contract/records';

/** A group of the retailer's own cart as its tile shows it. */
export function ownTransportTile(
  carts: MarketPlaceCartService,
  group: TransportGroup,
  selectedId: number | null,
): TransportRadioBlockItem {
  const { discount } = group.transport[0] ?? {};
  return {
    ...carts.getRadioBlockItemData(group),
    isSelected: group.id === selectedId,
    checkedItem: selectedId,
    plusAccountDiscount: discount?.loyalty_program_discount ?? null,
    plusAccountCrossedPrice: discount?.loyalty_program_crossed_price ?? null,
  };
}

/** The chosen group with what is charged, surcharges of day and hours included. */
export function chargedTransportTile(carts: MarketPlaceCartService, price: number): TransportRadioBlockItem | null {
  const group = carts.legacyCart?._embedded?.transportGroup;
  if (!group) return null;
  const { plusAccountDiscount, plusAccountCrossedPrice, ...tile } = ownTransportTile(carts, group, group.id);
  const isPlusPrice =
    plusAccountCrossedPrice && plusAccountDiscount && plusAccountCrossedPrice - plusAccountDiscount === price;
  return {
    ...tile,
    price,
    plusAccountDiscount: isPlusPrice ? plusAccountDiscount : null,
    plusAccountCrossedPrice: isPlusPrice ? plusAccountCrossedPrice : null,
  };
}
