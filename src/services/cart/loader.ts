import type { Container } from '@/framework/ioc';
import { AddToCartService } from './AddToCartService';
import { CartErrorService } from './CartErrorService';
import { CartIndexService } from './CartIndexService';
import { CartLineService } from './CartLineService';
import { CartMergeRepository } from './CartMergeRepository';
import { CartMergeService } from './CartMergeService';
import { CartRepository } from './CartRepository';
import { CartService } from './CartService';
import { CartSnapshotService } from './CartSnapshotService';
import { Cart } from './identifiers';
import { MarketPlaceCartRepository } from './MarketPlaceCartRepository';
import { MarketPlaceCartService } from './MarketPlaceCartService';
import { MiniCartRepository } from './MiniCartRepository';
import { MiniCartService } from './MiniCartService';
import { ShareCartRepository } from './ShareCartRepository';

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
  container.bind(Cart.MarketPlaceCartRepository, MarketPlaceCartRepository);
  container.bind(Cart.MarketPlaceCartService, MarketPlaceCartService);
  container.bind(Cart.MiniCartRepository, MiniCartRepository);
  container.bind(Cart.MiniCartService, MiniCartService);
  container.bind(Cart.ShareCartRepository, ShareCartRepository);
}
