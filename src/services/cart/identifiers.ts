import { createServiceIdentifier } from '@/framework/ioc';
import type { AddToCartService } from './AddToCartService';
import type { CartErrorService } from './refusals/CartErrorService';
import type { CartIndexService } from './CartIndexService';
import type { CartLineService } from './lines/CartLineService';
import type { CartMergeRepository } from './merge/CartMergeRepository';
import type { CartMergeService } from './merge/CartMergeService';
import type { CartRepository } from './CartRepository';
import type { CartService } from './CartService';
import type { CurrentCart } from './CurrentCart';
import type { CartSnapshotService } from './merge/CartSnapshotService';
import type { MarketPlaceCartRepository } from './MarketPlaceCartRepository';
import type { MarketPlaceCartService } from './MarketPlaceCartService';
import type { MiniCartRepository } from './mini/MiniCartRepository';
import type { MiniCartService } from './mini/MiniCartService';
import type { ShareCartRepository } from './share/ShareCartRepository';

/**
 * The type argument is there for the compiler alone; the text is all that the call receives at run
 * time. The compiler can't notice a text that names another class, so the two have to be kept in
 * step by hand. What stands before the colon differs between entries, so refer to the property and
 * don't build the text.
 */
export const Cart = {
  AddToCartService: createServiceIdentifier<AddToCartService>('TKZ0026M01:AddToCartService'),
  CartErrorService: createServiceIdentifier<CartErrorService>('Cart:CartErrorService'),
  CartIndexService: createServiceIdentifier<CartIndexService>('TKZ0026M01:CartIndexService'),
  CartLineService: createServiceIdentifier<CartLineService>('Cart:CartLineService'),
  CartMergeRepository: createServiceIdentifier<CartMergeRepository>('Cart:CartMergeRepository'),
  CartMergeService: createServiceIdentifier<CartMergeService>('TKZ0026M01:CartMergeService'),
  CartRepository: createServiceIdentifier<CartRepository>('Cart:CartRepository'),
  CartService: createServiceIdentifier<CartService>('Cart:CartService'),
  CartSnapshotService: createServiceIdentifier<CartSnapshotService>('Cart:CartSnapshotService'),
  CurrentCart: createServiceIdentifier<CurrentCart>('Cart:CurrentCart'),
  MarketPlaceCartRepository: createServiceIdentifier<MarketPlaceCartRepository>('Cart:MarketPlaceCartRepository'),
  MarketPlaceCartService: createServiceIdentifier<MarketPlaceCartService>('Cart:MarketPlaceCartService'),
  MiniCartRepository: createServiceIdentifier<MiniCartRepository>('Cart:MiniCartRepository'),
  MiniCartService: createServiceIdentifier<MiniCartService>('Cart:MiniCartService'),
  ShareCartRepository: createServiceIdentifier<ShareCartRepository>('TKZ0026A00:ShareCartRepository'),
};
