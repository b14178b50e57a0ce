import { BaseComponent, Prop, Watch } from '@/framework/components';

interface Tab {
  value: string;
  /** A text's key */
  label: string;
  component: string;
}

/** The base of the pages whose parameter "openTab" names the tab in front. */
export abstract class TabbedPage extends BaseComponent {
  @Prop({ type: String }) readonly openTab!: string | undefined;

  abstract readonly tabs: Tab[];

  /** Empty for the first one. */
  selectedValue = '';

  get selectedTab() {
    return this.tabs.find(({ value }) => value === this.selectedValue) ?? this.tabs[0];
  }

  /** Also when the customer comes back from a page above. */
  $show() {
    this.applyTab();
  }

  @Watch('openTab', { immediate: true }) applyTab() {
    if (this.openTab) this.selectedValue = this.openTab;
  }
}
