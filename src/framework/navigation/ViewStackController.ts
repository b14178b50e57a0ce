import type { BaseComponent } from '@/framework/components/BaseComponent';
import { Deferred } from '@/framework/events/Deferred';
import type { Events } from '@/framework/events/Events';
import { Korvo } from '@/framework/identifiers';
import { Container, inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { ViewStackInitializedEvent } from './events';
import { ViewStackInstance, type NavigationElement } from './ViewStackInstance';

export interface ViewStackRegistration {
  viewName: string;
  params: Record<string, unknown>;
}

/** The element that holds a stack's pages carries the stack's name here. */
export const STACK_ATTRIBUTE = 'data-viewstack';
const MAX_ANCESTORS = 48;

/** Knows the view stacks by name. */
export class ViewStackController {
  @inject(Container) readonly gContainer!: Container;
  @inject(Korvo.Events) readonly gEvents!: Events;
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Korvo.MainViewStacks) readonly gMainViewStacks!: readonly string[];

  private readonly fStacks = new Map<string, ViewStackInstance>();
  private fNextStack = new Deferred();

  /** Makes a stack known and starts showing its first view, which may wait until `ready`. */
  register(
    name: string,
    element: NavigationElement,
    initial?: ViewStackRegistration,
    ready?: Promise<void>,
  ): ViewStackInstance {
    if (this.fStacks.has(name)) {
      throw new Error(`ViewStackController.register() - trying to register already registered VC ${name}.`);
    }
    const viewStack = this.gContainer.resolve(ViewStackInstance);
    viewStack.initialize(name, element, ready);
    this.fStacks.set(name, viewStack);
    this.fNextStack.resolve();
    this.fNextStack = new Deferred();
    if (initial) void this.showFirstView(viewStack, initial);
    return viewStack;
  }

  destroy(name: string): void {
    this.fStacks.delete(name);
  }

  get(name: string): ViewStackInstance {
    const viewStack = this.fStacks.get(name);
    if (!viewStack) throw new Error(`ViewStackController.get() - no view stack with ${name} found.`);
    return viewStack;
  }

  hasViewStack(name: string): boolean {
    return this.fStacks.has(name);
  }

  /** The stack in which the component is shown. */
  getFor(component: BaseComponent): ViewStackInstance {
    const node = component.host.$el as Node;
    let element = node instanceof Element ? node : node.parentElement;
    for (let step = 0; element && step <= MAX_ANCESTORS; step += 1) {
      const name = element.getAttribute(STACK_ATTRIBUTE);
      if (name) return this.get(name);
      element = element.parentElement;
    }
    throw new Error('ViewStackControler.getFor() - component is not a child of <ViewStack>.');
  }

  /** True once the stacks that are always there can be navigated. */
  get isViewStacksInitialized(): boolean {
    return this.gMainViewStacks.every((name) => this.fStacks.has(name));
  }

  async waitForViewStacksInitialization(): Promise<void> {
    while (!this.isViewStacksInitialized) {
      // A stack counts as soon as it is known. Its event, which may wait for its first view, sets the limit.
      await Promise.race([this.fNextStack.promise, this.gEvents.waitFor(ViewStackInitializedEvent)]);
    }
  }

  /** However long a phone takes, or the customer looks at what comes before the tabs. */
  async untilTabsAreThere(): Promise<void> {
    while (!this.isViewStacksInitialized) await this.fNextStack.promise;
  }

  /** A first view whose code can't be had leaves the stack empty and `isFailed`; calling again tries again. */
  async showFirstView(viewStack: ViewStackInstance, initial: ViewStackRegistration): Promise<void> {
    viewStack.isFailed = false;
    try {
      await viewStack.push(initial.viewName, initial.params, {}, true);
    } catch (error) {
      viewStack.isFailed = true;
      this.gLogger.error('ViewStackController', `Cannot show ${initial.viewName}.`, error);
    }
    this.gEvents.publish(ViewStackInitializedEvent, { viewStack, ...initial });
  }
}
