import { ClassDecorator, createClassDecorator, inject } from '@/framework/ioc';
import { Korvo } from '@/framework/identifiers';
import type { BaseComponent } from '@/framework/components/BaseComponent';
import type { BackButtonHandler, BackButtonService, EPriority } from './BackButtonService';

const HIDDEN_PAGE = '.ion-page-hidden, [hidden]';

class OnBackButtonDecorator extends ClassDecorator<EPriority> {
  @inject(Korvo.BackButtonService) readonly gBackButtonService!: BackButtonService;

  private readonly fHandler: BackButtonHandler = () =>
    this.isInFront && (this.method?.() as ReturnType<BackButtonHandler>);

  override created(): void {
    this.gBackButtonService.on(this.options, this.fHandler);
  }

  override destroyed(): void {
    this.gBackButtonService.off(this.options, this.fHandler);
  }

  /** A component on a covered page or in another tab exists, but its user sees another one. */
  private get isInFront(): boolean {
    const node = (this.instance as Partial<BaseComponent>).$host?.$el as Node | undefined;
    const element = node instanceof Element ? node : node?.parentElement;
    return !element?.closest(HIDDEN_PAGE);
  }
}

/** The method answers the back button while its component lives and its page is in front. */
export const OnBackButton = (priority: EPriority) => createClassDecorator(OnBackButtonDecorator, priority);
