import type { AnimationBuilder } from '@ionic/vue';
import type { Component } from 'vue';
import type { BaseComponent } from '@/framework/components/BaseComponent';
import { instanceAt } from '@/framework/components/instances';
import { Deferred } from '@/framework/events/Deferred';
import type { Events } from '@/framework/events/Events';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Reactive } from '@/framework/state/stateProperties';
import { isEqual } from '@/framework/utils/objects/isEqual';
import { Busy } from '@/framework/utils/requests/Busy';
import { afterPaint, afterPaintOrIdle } from '@/framework/utils/time/afterPaint';
import {
  ViewAwaitedEvent,
  ViewStackEnteringEvent,
  ViewStackNavigatedEvent,
  ViewStackRootChangedEvent,
  type ParametersArgument,
  type ViewParams,
} from './events';
import { followWithFocus } from './followWithFocus';
import { LEAVING_ATTRIBUTE } from './isInFront';
import type { ViewRegistry } from './ViewRegistry';
import type { ViewStackController } from './ViewStackController';

type Params = Record<string, unknown>;

/** The toolkit's own, which it takes away as a page begins to arrive. */
const INVISIBLE_CLASS = 'ion-page-invisible';

export interface NavigationOptions {
  animated?: boolean;
  direction?: 'forward' | 'back';
}

export interface PageEntry {
  component: unknown;
  params: ViewParams;
  element?: HTMLElement;
}

/** What a stack uses of the toolkit's navigation element. */
export interface NavigationElement extends HTMLElement {
  /** Bottom to top. The element keeps it to itself in its types only. */
  readonly views: PageEntry[];
  animation?: AnimationBuilder;
  push(component: unknown, params: Params, options?: NavigationOptions): Promise<boolean>;
  insertPages(
    index: number,
    pages: { component: unknown; componentProps: Params }[],
    options?: NavigationOptions,
  ): Promise<boolean>;
  setPages(pages: { component: unknown; componentProps: Params }[], options?: NavigationOptions): Promise<boolean>;
  pop(options?: NavigationOptions): Promise<boolean>;
  popTo(index: number, options?: NavigationOptions): Promise<boolean>;
  removeIndex(index: number, count?: number, options?: NavigationOptions): Promise<boolean>;
  canGoBack(): Promise<boolean>;
}

/**
 * One named stack of pages. Operations complete when the page transition has ended.
 */
export class ViewStackInstance {
  @inject(Korvo.Events) readonly gEvents!: Events;
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Korvo.ViewRegistry) readonly gViewRegistry!: ViewRegistry;
  @inject(Korvo.ViewStackController) readonly gViewStackController!: ViewStackController;

  name = '';
  currentViewName = '';
  isInitial = false;
  /** Its first page couldn't be loaded. */
  @Reactive() isFailed = false;
  /** The page change under way. */
  transition?: Deferred<void>;
  /** One was asked for and hasn't ended; the code of its page may have yet to come. */
  isChanging = false;

  private fElement!: NavigationElement;
  private fLastChange!: Promise<void>;
  private readonly fChanges = new Busy((isChanging) => (this.isChanging = isChanging));
  private readonly fWanted = new Deferred<void>();

  /** The first page waits until `ready`, or until another is asked for. */
  initialize(name: string, element: NavigationElement, ready: Promise<void> = Promise.resolve()): void {
    this.name = name;
    this.fElement = element;
    this.fLastChange = Promise.race([ready, this.fWanted.promise]);
    followWithFocus(element);
    // The events of a stack inside one of the pages come by here too.
    element.addEventListener('ionNavWillChange', ({ target }) => {
      if (target === element) this.transition = new Deferred();
    });
    // Pages tell it without bubbling.
    element.addEventListener('ionViewWillEnter', ({ target }) => this.handleEntering(target), true);
    element.addEventListener('ionNavDidChange', ({ target }) => {
      if (target === element) void this.handleNavigated(this.transition);
    });
  }

  /** Shows a screen on top; a page with the same parameters further down makes way for it. */
  push<Name extends string>(
    viewName: Name,
    ...rest: ParametersArgument<Name, [NavigationOptions, boolean]>
  ): Promise<void>;
  async push(viewName: string, params: object = {}, options: NavigationOptions = {}, isInitial = false): Promise<void> {
    if (isInitial) this.currentViewName = viewName;
    await this.change(async () => {
      const shown = () => this.gViewRegistry.getShownParams(this.paramsOf(viewName, params));
      const isSamePage = (entry: PageEntry) => isEqual(this.gViewRegistry.getShownParams(entry.params), shown());
      // Whoever taps twice asks for nothing more.
      const inFront = this.getActiveViewController();
      if (inFront && isSamePage(inFront)) return;

      const page = await this.createPage('push', viewName, params);
      page.params = shown();
      this.isInitial = isInitial;
      const twin = this.entries.findIndex(isSamePage);
      if (twin >= 0) await this.fElement.removeIndex(twin, 1, { animated: false });
      await this.fElement.push(page.component, page.params, options);
    }, isInitial);
  }

  /** Inserts pages without showing those in between; at the top by default. */
  async insertPages(
    pages: { name: string; params?: Params }[],
    options: NavigationOptions = {},
    index?: number,
  ): Promise<void> {
    await this.change(async () => {
      const created = await this.createPages('insertPages', pages, index === undefined);
      this.isInitial = false;
      await this.fElement.insertPages(
        index ?? this.size(),
        created.map(({ component, params }) => ({ component, componentProps: params })),
        options,
      );
    });
  }

  setRoot<Name extends string>(viewName: Name, ...rest: ParametersArgument<Name, [NavigationOptions]>): Promise<void>;
  async setRoot(viewName: string, params: object = {}, options: NavigationOptions = {}): Promise<void> {
    await this.setPages([{ name: viewName, params }], options);
  }

  /** Takes the place of all pages. Only the last one is shown; the others are what it leads back to. */
  async setPages(pages: { name: string; params?: object }[], options: NavigationOptions = {}): Promise<void> {
    await this.change(async () => {
      const created = await this.createPages('setRoot', pages);
      this.isInitial = false;
      await this.fElement.setPages(
        created.map(({ component, params }) => ({ component, componentProps: params })),
        { animated: true, direction: 'forward', ...options },
      );
    });
    const { name: viewName, params } = pages.at(-1)!;
    await this.gEvents.trigger(ViewStackRootChangedEvent, { viewStack: this, viewName, params: { ...params } });
  }

  /** The last page stays, also when the customer goes back faster than pages move. */
  async pop(options: NavigationOptions = {}): Promise<void> {
    await this.change(async () => {
      const index = this.size() - 2;
      if (index >= 0) await this.leaveAbove(index, options, () => this.fElement.pop(options));
    });
  }

  /** Removes every page above the index; 0 is the bottom. */
  async popTo(index: number, options: NavigationOptions = {}): Promise<void> {
    await this.change(() => this.leaveAbove(index, options, () => this.fElement.popTo(index, options)));
  }

  /** Whoever goes back from the page in front doesn't come by these. */
  async removeBelow(isOver: (params: ViewParams) => boolean): Promise<void> {
    await this.change(async () => {
      for (let end = this.size() - 1; end > 0; end--) {
        let start = end;
        while (start > 0 && isOver(this.entries[start - 1].params)) start--;
        // Together: with each removal the toolkit creates the page below, if it was never shown.
        if (start < end) await this.fElement.removeIndex(start, end - start, { animated: false });
        end = start;
      }
    });
  }

  /** Goes back to the lowest page of that name; false when there is none. */
  popToView(viewName: string): boolean {
    const index = this.viewsParams.findIndex((params) => params.viewName === viewName);
    if (index < 0) return false;
    void this.popTo(index);
    return true;
  }

  has(viewName: string): boolean {
    return this.viewsParams.some((params) => params.viewName === viewName);
  }

  size(): number {
    return this.entries.length;
  }

  canGoBack(): Promise<boolean> {
    return this.fElement.canGoBack();
  }

  getActiveViewController(): PageEntry | undefined {
    return this.entries.at(-1);
  }

  getCurrentViewParams(): ViewParams {
    const active = this.getActiveViewController();
    if (active) return active.params;
    this.gLogger.warn('ViewStackInstance.viewName', 'Trying to get name of view on empty stack!');
    return { viewName: '' };
  }

  /** The object of the screen in front. */
  getCurrentViewInstance(): BaseComponent | null {
    return instanceAt(this.getActiveViewController()?.element) ?? null;
  }

  getPreviousViewName(): string | undefined {
    return this.entries.at(-2)?.params.viewName;
  }

  get viewsParams(): ViewParams[] {
    return this.entries.map(({ params }) => params);
  }

  private get entries(): PageEntry[] {
    return this.fElement.views;
  }

  /** Pages on their way out answer nobody any more, though the customer still sees them go. */
  private async leaveAbove(
    index: number,
    { animated = true }: NavigationOptions,
    leave: () => Promise<boolean>,
  ): Promise<void> {
    const [below, ...pages] = this.entries.slice(index).map(({ element }) => element);
    for (const page of pages) page?.setAttribute(LEAVING_ATTRIBUTE, '');
    try {
      // A long page takes a phone several frames to lay out, so the one above it begins to fade before.
      if (pages.length > 0 && animated && !document.hidden) {
        await afterPaint();
        // Else it would shine through until the toolkit moves it.
        below?.classList.add(INVISIBLE_CLASS);
      }
      await leave();
    } finally {
      for (const page of pages) page?.removeAttribute(LEAVING_ATTRIBUTE);
      below?.classList.remove(INVISIBLE_CLASS);
    }
  }

  /** One change after the other: a screen whose code still loads doesn't end up above a later one. */
  private change(work: () => Promise<unknown>, isInitial = false): Promise<void> {
    if (!isInitial) this.fWanted.resolve();
    const change = this.fChanges.during(() =>
      this.fLastChange.catch(() => undefined).then(async () => void (await work())),
    );
    this.fLastChange = change;
    return change;
  }

  /** Of several pages only the last one is shown, if any is. */
  private createPages(operation: string, pages: { name: string; params?: object }[], isShown = true) {
    return Promise.all(
      pages.map(({ name, params }, index) =>
        this.createPage(operation, name, params, isShown && index === pages.length - 1),
      ),
    );
  }

  private async createPage(
    operation: string,
    viewName: string,
    params: object = {},
    isShown = true,
  ): Promise<{ component: Component; params: ViewParams }> {
    if (isShown) this.gEvents.publish(ViewAwaitedEvent, { viewName, params: { ...params } });
    // To ask for a screen's many files takes a phone longer than a frame, so what was tapped is answered first.
    if (!this.gViewRegistry.isLoaded(viewName) && this.size() > 0) await afterPaintOrIdle();
    const component = await this.gViewRegistry.getComponentFor(viewName);
    if (!component) {
      throw new Error(`ViewStackInstance.${operation}() - View with name: ${viewName} was not registered.`);
    }
    return { component, params: this.paramsOf(viewName, params) };
  }

  private paramsOf(viewName: string, params: object): ViewParams {
    return { viewName, ...this.gViewRegistry.getDefaultParamsFor(viewName), ...params };
  }

  private handleEntering(page: EventTarget | null): void {
    const viewName = this.entries.find(({ element }) => element === page)?.params.viewName;
    if (viewName) this.gEvents.publish(ViewStackEnteringEvent, { viewStack: this, viewName });
  }

  private async handleNavigated(transition?: Deferred<void>): Promise<void> {
    try {
      if (this.isInitial) return;
      await this.gViewStackController.untilTabsAreThere();
      const active = this.getActiveViewController();
      if (!active) return;
      const { params } = active;
      this.currentViewName = params.viewName;
      await this.gEvents.trigger(ViewStackNavigatedEvent, {
        viewStack: this,
        viewName: params.viewName,
        params,
        isInitial: this.isInitial,
      });
    } finally {
      transition?.resolve();
      // The next page may be on its way already.
      if (this.transition === transition) this.transition = undefined;
    }
  }
}
