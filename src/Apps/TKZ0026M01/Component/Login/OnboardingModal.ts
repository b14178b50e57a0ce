import { BaseComponent, inject, Watch } from '@/framework/components';
import type { AccountAnalyticsService } from '@/services/analytics/AccountAnalyticsService';
import { Analytics } from '@/services/analytics/identifiers';

/** A modal of the root that has a simpler face once the welcome screen has opened it. */
export abstract class OnboardingModal extends BaseComponent {
  @inject(Analytics.AccountAnalyticsService) readonly gAccountAnalyticsService!: AccountAnalyticsService;

  isOnboarding = false;

  abstract get visible(): boolean;

  /** The first field, for the focus */
  firstInput = () => document.querySelector<HTMLElement>(`.${this.formClass} input`);

  protected abstract readonly formClass: string;

  @Watch('visible', { immediate: true }) handleVisible() {
    if (this.visible && this.gAccountAnalyticsService.isOnboarding) this.isOnboarding = true;
  }
}
