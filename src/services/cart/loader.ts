import type { Container } from '@/framework/ioc';
import { AddToCartService } from './AddToCartService';
import { CartErrorService } from './refusals/CartErrorService';
import { CartIndexService } from './CartIndexService';
import { CartLineService } from './lines/CartLineService';
import { CartMergeRepository } from './merge/CartMergeRepository';
import { CartMergeService } from './merge/CartMergeService';
import { CartRepository } from './CartRepository';
import { CartService } from './CartService';
import { CartSnapshotService } from './merge/CartSnapshotService';
import { CurrentCart } from './CurrentCart';
import { Cart } from './identifiers';
import { MarketPlaceCartRepository } from './MarketPlaceCartRepository';
import { MarketPlaceCartService } from './MarketPlaceCartService';
import { MiniCartRepository } from './mini/MiniCartRepository';
import { MiniCartService } from './mini/MiniCartService';
import { ShareCartRepository } from './share/ShareCartRepository';

export function cartLoader(container: Container): void {
  container.bind(Cart.AddToCartService, AddToCartService);
  container.bind(Cart.CartErrorService, CartErrorService);
  container.bind(Cart.CartIndexService, CartIndexService);
  container.bind(Cart.CartLineService, CartLineService);
  container.bind(Cart.CartMergeRepository, CartMergeRepository);
  container.bind(Cart.CartMergeService, CartMergeService);
  container.bind(Cart.CartRepository, CartRepository);
  container.bind(Cart.CartService, CartService);
  container.bind(Cart.CartSnapshotService, CartSnapshotService);
  container.bind(Cart.CurrentCart, CurrentCart);
  container.bind(Cart.MarketPlaceCartRepository, MarketPlaceCartRepository);
  container.bind(Cart.MarketPlaceCartService, MarketPlaceCartService);
  container.bind(Cart.MiniCartRepository, MiniCartRepository);
  container.bind(Cart.MiniCartService, MiniCartService);
  container.bind(Cart.ShareCartRepository, ShareCartRepository);
}
