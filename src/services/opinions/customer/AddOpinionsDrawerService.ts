import { FirstShowVisibility } from '@/framework/events/FirstShowVisibility';
import { OnEvent } from '@/framework/events/OnEvent';
import { inject } from '@/framework/ioc';
import { CustomerLeftEvent } from '@/services/customer/events';
import { Opinions } from '../identifiers';
import type { MassOpinionsService } from './MassOpinionsService';

/** Opens the form in which several purchases are rated at once. */
export class AddOpinionsDrawerService extends FirstShowVisibility {
  @inject(Opinions.MassOpinionsService) readonly gMassOpinionsService!: MassOpinionsService;

  private fProductIds: number[] = [];

  constructor() {
    super({ renderOnFirstShow: false });
  }

  setProductIds(productIds: number[]): void {
    this.fProductIds = productIds;
  }

  /** Offers the products that haven't been rated meanwhile. */
  override show(): void {
    this.render();
    super.show();
    void this.load();
  }

  load(): Promise<void> {
    const productIds = this.fProductIds;
    return this.gMassOpinionsService.loadObjectsDataForOffers({ productIds, checkAddedOpinions: true });
  }

  @OnEvent(CustomerLeftEvent)
  override hide(): void {
    super.hide();
  }
}
