import { ClassDecorator, createClassDecorator, inject } from '@/framework/ioc';
import { Korvo } from '@/framework/identifiers';
import type { BackButtonHandler, BackButtonService, EPriority } from './BackButtonService';
import { isInFront } from './isInFront';

class OnBackButtonDecorator extends ClassDecorator<EPriority> {
  @inject(Korvo.BackButtonService) readonly gBackButtonService!: BackButtonService;

  private readonly fHandler: BackButtonHandler = () =>
    isInFront(this.instance) && (this.method?.() as ReturnType<BackButtonHandler>);

  override created(): void {
    this.gBackButtonService.on(this.options, this.fHandler);
  }

  override destroyed(): void {
    this.gBackButtonService.off(this.options, this.fHandler);
  }
}

/** The method answers the back button while its component lives and its page is in front. */
export const OnBackButton = (priority: EPriority) => createClassDecorator(OnBackButtonDecorator, priority);
