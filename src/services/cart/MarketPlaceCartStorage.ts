/*
 * Writes the cart's sellers, deliveries and payments to the user storage as plain lists, taken
 * from the getters of the layer below. Sellers can be added one offer at a time or replaced by
 * those of the whole cart; deliveries and payments are replaced as a whole. The records stay until
 * the event of the customer's leaving removes them.
 */
import { OnEvent } from '@/framework/events/OnEvent';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { UserStorage } from '@/framework/storage/UserStorage';
import { CustomerLeftEvent } from '@/services/customer/events';
import type { Offer } from '@/services/product/records';
import { MarketplaceCartConstants } from './contract/constants';
import { MarketPlaceCartState } from './MarketPlaceCartState';
import { CartStorageKey } from './contract/storageKeys';

/** The second layer of `MarketPlaceCartService`: what it leaves in the storage, where analytics reads it. */
export abstract class MarketPlaceCartStorage extends MarketPlaceCartState {
  @inject(Korvo.UserStorage) readonly gUserStorage!: UserStorage;

  addSellerFromOffer(offer: Partial<Offer>): void {
    const name = this.getSellerFromOffer(offer);
    this.append(CartStorageKey.SELLER_IDS, this.getSellerIdFromOffer(offer));
    this.append(CartStorageKey.SELLER_NAMES, name);
    const names = this.gUserStorage.get<Record<string, string>>(CartStorageKey.SELLER_NAMES_BY_PRODUCT);
    // The stored names are spread last, so a product that already has a seller keeps it.
    // `setSellersFromCart` is what replaces it.
    this.gUserStorage.set(
      CartStorageKey.SELLER_NAMES_BY_PRODUCT,
      { [String(offer.product_id)]: name, ...names },
      { ofCustomer: true },
    );
  }

  setSellersFromCart(): void {
    const { RETAILER_ID } = MarketplaceCartConstants;
    const retailer = { id: this.retailer.id || RETAILER_ID, name: this.retailer.name || RETAILER_ID };
    // The retailer counts as a seller only when its cart has lines. Ids and names are both taken
    // from this list, so their positions match, which `append` doesn't ensure.
    const sellers = [...(this.legacyCartElements.length ? [retailer] : []), ...this.carts.map(({ seller }) => seller)];
    // For a product listed twice the later pair wins: a seller's name replaces the retailer's.
    const names = [
      ...this.legacyCartProductIds.map((id) => [id, this.retailer.name]),
      ...this.carts.flatMap(({ seller, items }) => items.map((item) => [Number(item.item_id), seller.name])),
    ];
    this.gUserStorage.set(
      CartStorageKey.SELLER_IDS,
      sellers.map(({ id }) => id ?? ''),
      { ofCustomer: true },
    );
    this.gUserStorage.set(
      CartStorageKey.SELLER_NAMES,
      sellers.map(({ name }) => name),
      { ofCustomer: true },
    );
    this.gUserStorage.set(CartStorageKey.SELLER_NAMES_BY_PRODUCT, Object.fromEntries(names), { ofCustomer: true });
  }

  setCartTransportInLocalStorage(): void {
    this.gUserStorage.set(CartStorageKey.DELIVERY_NAMES, this.transportNames, { ofCustomer: true });
    this.gUserStorage.set(CartStorageKey.DELIVERY_IDS, this.transportIds, { ofCustomer: true });
  }

  setCartTransportAndPayment(): void {
    this.gUserStorage.set(CartStorageKey.PAYMENT_NAMES, this.paymentNames, { ofCustomer: true });
    this.gUserStorage.set(CartStorageKey.PAYMENT_IDS, this.paymentIds, { ofCustomer: true });
    this.setCartTransportInLocalStorage();
  }

  /** A cart without a delivery leaves the last one standing: the confirmation still reads it. */
  updateDeliveryInLocalStorage(): void {
    const stored = this.gUserStorage.get<string[]>(CartStorageKey.DELIVERY_NAMES);
    // Both sides are compared as joined text: ['A', 'B'] becomes 'A,B'. `String` also takes a
    // missing record. Only names are compared, so a new id under the same name writes nothing.
    if (this.transportNames && String(stored) !== this.transportNames.join()) this.setCartTransportInLocalStorage();
  }

  @OnEvent(CustomerLeftEvent)
  removeRecords(): void {
    for (const key of Object.values(CartStorageKey)) this.gUserStorage.remove(key);
  }

  private append(key: string, value: string): void {
    // Empty values and repeats are skipped for each key by itself: two sellers of one name leave
    // two ids and one name.
    const values = this.gUserStorage.get<string[]>(key) ?? [];
    if (value && !values.includes(value)) this.gUserStorage.set(key, [...values, value], { ofCustomer: true });
  }
}
