import { inject } from '@/framework/ioc';
import { SellerContactService } from '@/services/sellers/SellerContactService';
import type { CustomerReturnsService } from './CustomerReturnsService';
import { MarketplaceReturnsSellerContactOpenEvent } from './events';
import { Returns } from './identifiers';
import type { ReturnOrderData } from './records';

/** Where sellers take their goods back themselves, the customer writes to them in place of filing a return. */
export class MarketplaceReturnsSellerContactService extends SellerContactService {
  @inject(Returns.CustomerReturnsService) readonly gCustomerReturnsService!: CustomerReturnsService;

  protected readonly opened = MarketplaceReturnsSellerContactOpenEvent;
  protected readonly failure = 'Cannot fetch order or seller data';

  /** Of the order that is being looked at. */
  orderHash = '';

  async show(orderHash: string): Promise<boolean> {
    if (!orderHash) return false;
    this.orderHash = orderHash;
    try {
      return await this.showSellerOf(async () => (await this.getOrderData(orderHash)).order.seller);
    } finally {
      this.orderHash = '';
    }
  }

  /** Fails when the order can't be read: another one may be there. */
  async getOrderData(orderHash: string): Promise<ReturnOrderData> {
    await this.gCustomerReturnsService.loadOrderData(orderHash);
    const { orderData, state } = this.gCustomerReturnsService;
    if (!orderData || state.run?.hash !== orderHash) throw new Error('The order could not be read');
    return orderData;
  }
}
