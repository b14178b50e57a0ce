import { nextTick, shallowReactive } from 'vue';
import { BaseComponent, inject, InjectProvided, Prop, Watch } from '@/framework/components';
import { scopeOf } from '@/framework/components/vueInternals';
import { OnEvent } from '@/framework/events/OnEvent';
import { Korvo } from '@/framework/identifiers';
import { type BackButtonService, EHandlerResult, EPriority } from '@/framework/navigation/BackButtonService';
import { ViewStackNavigatedEvent } from '@/framework/navigation/events';
import { LinkOpeningEvent } from '@/services/links/events';
import { RootViewTabChangedEvent } from '@/services/navigation/events';

/** Those that are open, whatever their kind. */
export const openOverlays = shallowReactive(new Set<Overlay>());

/** What lies over a page: it has the back button while it is open, and goes when its page does. */
export abstract class Overlay extends BaseComponent {
  @Prop({ type: Boolean }) readonly isOpen!: boolean;
  /** Closing it would be an answer, or it matters on any page. */
  @InjectProvided('staysOverLinks', { default: false }) readonly staysOverLinks!: boolean;
  @inject(Korvo.BackButtonService) readonly gBackButtonService!: BackButtonService;

  protected readonly priority: EPriority = EPriority.Overlay;
  /** Asked when it first opens; an open overlay may stand elsewhere. */
  private fPage?: Element | null;

  /** At the end of the application, so that the overlay opened last lies on top. */
  get target(): Element {
    return document.querySelector('ion-app') ?? document.body;
  }

  /** Lets the parent's scoped styles reach what is drawn there, outside the parent's element. */
  get scope(): Record<string, string> {
    const scopeId = scopeOf(this.$host);
    return scopeId ? { [scopeId]: '' } : {};
  }

  $mounted() {
    if (this.isOpen) this.handleIsOpen();
  }

  $beforeDestroy() {
    openOverlays.delete(this);
    if (this.isOpen) this.gBackButtonService.off(this.priority, this.handleBackButton);
  }

  @Watch('isOpen') handleIsOpen() {
    if (!this.isOpen) {
      openOverlays.delete(this);
      this.gBackButtonService.off(this.priority, this.handleBackButton);
      this.close();
      return;
    }
    this.fPage ??= (this.$host.$el as Node).parentElement?.closest('.ion-page');
    openOverlays.add(this);
    // Only now, so that of several overlays the one opened last is asked first.
    this.gBackButtonService.on(this.priority, this.handleBackButton);
    this.open();
  }

  @OnEvent(ViewStackNavigatedEvent)
  @OnEvent(RootViewTabChangedEvent)
  async handleNavigated() {
    if (!this.isOpen || !this.fPage) return;
    await nextTick();
    if (!this.fPage.getClientRects().length) this.leave();
  }

  /** Before the link's page loads, since that may replace what the overlay still has to save. */
  @OnEvent(LinkOpeningEvent)
  handleLinkOpening() {
    if (this.isOpen && !this.staysOverLinks) this.leave();
  }

  protected abstract open(): void;

  /** What is left to do once the parent has turned `isOpen` off. */
  protected close(): void {}

  /** Asks the parent to turn `isOpen` off. */
  protected abstract leave(): void;

  protected abstract onBackButton(): EHandlerResult;

  /** A dialog is asked before a sheet of the toolkit, which may lie on top of it. */
  private readonly handleBackButton = () =>
    [...openOverlays].at(-1) === this ? this.onBackButton() : EHandlerResult.PROPAGATE_NEXT;
}
