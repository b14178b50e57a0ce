import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import type { TranslationService } from '@/framework/translation/TranslationService';
import type { CartService } from '@/services/cart/CartService';
import { Cart } from '@/services/cart/identifiers';
import { Points } from '@/services/points/identifiers';
import type { PointOfSale } from '@/services/points/contract/records';
import type { PosService } from '@/services/points/stores/PosService';
import { UI } from '@/services/ui/identifiers';
import type { SnackbarService } from '@/services/ui/SnackbarService';
import { Delivery } from './identifiers';
import type { TransportGroup } from './contract/records';
import { TransportTypeCode } from './contract/transportCodes';
import type { TransportService } from './TransportService';

/**
 * The ways out when the own cart's transport can't bring a service, or its QXBox can't take the goods.
 * Each says whether it worked; one that didn't has told the customer.
 */
export class TransportConflictService {
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Korvo.TranslationService) readonly gTranslationService!: TranslationService;
  @inject(UI.SnackbarService) readonly gSnackbarService!: SnackbarService;
  @inject(Cart.CartService) readonly gCartService!: CartService;
  @inject(Delivery.TransportService) readonly gTransportService!: TransportService;
  @inject(Points.PosService) readonly gPosService!: PosService;

  /** A store that was chosen goes along to another way of picking up in stores. */
  async changeToGroup(group: TransportGroup): Promise<boolean> {
    const store = this.gPosService.selectedPoint;
    this.gTransportService.setBusy(true);
    const tag = 'ServicesCompatibilityDrawer.handleChangeDeliveryMethod';
    const isChanged = await this.attempt(tag, 'Marketplace.Transport.saveError', async () => {
      // Also after a failure: the platform may have done it, or half of it.
      try {
        await this.gTransportService.setTransportGroup(group);
        if (store && group.transport[0]?.type.code === TransportTypeCode.POS) await this.gPosService.setPoint(store);
      } finally {
        await this.gCartService.refresh();
      }
    });
    this.gTransportService.setBusy(false);
    return isChanged;
  }

  /** The cart service tells of a failed removal itself, so only the platform can say that the conflict is gone. */
  async removeIncompatibleServices(): Promise<boolean> {
    const groupId = this.gTransportService.transportGroupIdFromCart;
    if (!groupId || !this.gCartService.state.summary?._embedded?.items?.elements?.length) return false;
    await this.gCartService.removeIncompatibleServices();
    const isReloaded = await this.attempt('ServicesCompatibilityDrawer.handleOrderWithoutService', null, () =>
      this.gCartService.refresh(),
    );
    return isReloaded && !(await this.gCartService.checkServicesCompatibility(groupId));
  }

  /** The parcel goes to the store itself. */
  changeToStore(store: PointOfSale): Promise<boolean> {
    return this.attempt('QXBoxErrorDrawer.handleChangePos', 'Common.error.savingPoint', async () => {
      await this.gPosService.setPoint({ ...store, qx_box_data: { ...store.qx_box_data, display_as_qxbox: false } });
      await this.gCartService.refresh();
    });
  }

  changeToDefaultTransport(): Promise<boolean> {
    return this.attempt('QXBoxErrorDrawer.handleChangeTransport', 'Marketplace.Transport.saveError', async () => {
      await this.gTransportService.resetTransportToDefault();
      this.gPosService.clearSelectedPoint();
      await this.gCartService.refresh();
    });
  }

  private async attempt(tag: string, failureKey: string | null, change: () => Promise<void>): Promise<boolean> {
    try {
      await change();
      return true;
    } catch (error) {
      this.gLogger.warn(tag, 'Set transport', error);
      if (failureKey) this.gSnackbarService.error({ message: this.gTranslationService.translate(failureKey) });
      return false;
    }
  }
}
