import { Prop } from '@/framework/components';
import type { AnyService } from '@/services/productServices/serviceRules';
import { trackServiceChosen } from '@/services/productServices/trackService';
import { LineServicePart } from './LineServicePart';

/** Puts one of the wraps on the line. When that fails it stays open, with the pick. */
export abstract class LineWrapDrawer<Service extends AnyService> extends LineServicePart {
  @Prop({ type: Array, required: true }) readonly services!: Service[];
  @Prop({ type: Boolean }) readonly isVisible!: boolean;
  @Prop({ type: String, default: 'Koszyk' }) readonly listName!: string;

  selectedOption: AnyService | null = null;

  /** For `WrapDrawer`. */
  get drawer() {
    const marked = this.services.filter((it) => it.id === this.selectedOption?.id || this.gLineServicesService.has(it));
    return {
      isOpen: this.isVisible,
      services: this.services,
      selectedIds: marked.map(({ id }) => id),
      isLoading: this.gLineServicesService.isBusy,
      lockedHint: this.tooltip && this.gTranslationService.translate('Checkout.ProductServices.SklTooltip'),
      onSelectOption: (service: AnyService) => this.handleSelectOption(service),
      onAdd: () => this.handleAddService(),
      onClose: () => this.$emit('close'),
    };
  }

  handleSelectOption(service: AnyService) {
    this.selectedOption = this.gLineServicesService.has(service) ? null : service;
  }

  async handleAddService() {
    const picked = this.selectedOption;
    if (!picked || this.isSelectedOptionsInOtherDelivery) return;
    const position = this.services.findIndex(({ id }) => id === picked.id) + 1;
    if (!(await this.gLineServicesService.add(picked, position))) return;
    this.track(trackServiceChosen, picked, position, this.listName);
    this.$emit('close');
  }

  protected handleSaved(isMeant: (service: AnyService) => boolean) {
    const meant = this.isVisible && this.services.find(isMeant);
    if (meant) this.handleSelectOption(meant);
  }
}
