/*
 * Keeps the option picked in a drawer to itself until the customer confirms, and only then ticks
 * it through the inherited `toggle`. The parent owns `isVisible` and has to act on `close`.
 */
import { Prop, Watch } from '@/framework/components';
import type { AnyService } from '@/services/productServices/serviceRules';
import { PageServicePart } from './PageServicePart';

/** Ticks one of the wraps of the page's offer. */
export abstract class PageWrapDrawer extends PageServicePart {
  @Prop({ type: Array, required: true }) readonly services!: AnyService[];
  @Prop({ type: Boolean }) readonly isVisible!: boolean;

  selectedOption: AnyService | null = null;

  /** For `WrapDrawer`. */
  get drawer() {
    return {
      isOpen: this.isVisible,
      services: this.services,
      selectedIds: this.selectedOption ? [this.selectedOption.id] : [],
      onSelectOption: (service: AnyService) => (this.selectedOption = service),
      onAdd: () => this.handleAdd(),
      onClose: () => this.$emit('close'),
    };
  }

  /** How many services analytics count before the wraps. */
  protected get servicesBefore(): number {
    return 0;
  }

  @Watch('isVisible') handleIsVisible() {
    // Cleared on opening, not on closing, so each visit starts without a choice.
    if (this.isVisible) this.selectedOption = null;
  }

  handleAdd() {
    const picked = this.selectedOption;
    if (!picked) return;
    // Counted from 1: with two services before the wraps, the third wrap gets 2 + 2 + 1 = 5.
    const position = this.servicesBefore + this.services.findIndex(({ id }) => id === picked.id) + 1;
    // `toggle` would untick a wrap that is ticked already.
    if (!this.isTicked(picked)) this.toggle(picked, position);
    this.$emit('close');
  }
}
