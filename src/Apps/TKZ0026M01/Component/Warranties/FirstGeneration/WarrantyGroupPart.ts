import { inject, Prop } from '@/framework/components';
import { Warranties } from '@/services/warranties/identifiers';
import type { WarrantyGroupV1, WarrantyOptionV1, WarrantyPeriodOption } from '@/services/warranties/contract/records';
import type { WarrantiesGroupsService } from '@/services/warranties/WarrantiesGroupsService';
import { WarrantyPart } from '../Common/WarrantyPart';

/** What shows one group of the first generation. */
export abstract class WarrantyGroupPart extends WarrantyPart {
  @Prop({ type: Object, required: true }) readonly group!: WarrantyGroupV1;
  @inject(Warranties.WarrantiesGroupsService) readonly gWarrantiesGroupsService!: WarrantiesGroupsService;

  get periodOptions(): WarrantyPeriodOption[] {
    return this.gWarrantiesGroupsService.findPeriodGroup(this.group.group_id)?.periodOptions ?? [];
  }

  /** One warranty for each period that can be had with the chosen payment method. */
  get periods(): WarrantyOptionV1[] {
    return this.periodOptions.flatMap((option) => this.gWarrantiesGroupsService.getCurrentWarranty(option) ?? []);
  }

  get selectedPeriod(): WarrantyPeriodOption | undefined {
    return this.periodOptions.find(({ isSelected }) => isSelected);
  }

  /** For the chosen kind of customer, with either payment method. */
  get allWarranties(): WarrantyOptionV1[] {
    return this.periodOptions.flatMap(({ warranty }) => warranty).filter(this.gWarrantiesGroupsService.isForClient);
  }
}
