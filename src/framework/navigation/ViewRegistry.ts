import { markRaw, type Component } from 'vue';
import type { AsyncContainerLoader } from '@/framework/app/AsyncContainerLoader';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';

type ViewParams = Record<string, unknown>;
type ViewLoader = () => Promise<{ default: unknown }>;

export interface ViewOptions {
  /** The chunks whose services and texts the screen uses. */
  needs?: string[];
  /** Defaults, which whoever opens the view can override. */
  params?: ViewParams;
  /** Parameters that make no other page, such as a name that links have for what the page shows. */
  unshownParams?: string[];
}

/** A screen's name, its component or what loads it, and what else it needs. */
export type View = [name: string, screen: ViewLoader | object, options?: ViewOptions];

interface Entry {
  component?: Component;
  readonly load: (isAhead: boolean) => Promise<Component>;
  readonly params: ViewParams;
  readonly unshownParams: string[];
}

/** The screens by view name. A screen's code and chunks are loaded when it is first shown. */
export class ViewRegistry {
  @inject(Korvo.AsyncContainerLoader) readonly gChunks!: AsyncContainerLoader;

  private readonly fViews = new Map<string, Entry>();
  private fOthers?: () => Promise<View[]>;

  /** Takes the screen's component, or what loads it. */
  add(
    name: string,
    screen: ViewLoader | object,
    { needs = [], params = {}, unshownParams = [] }: ViewOptions = {},
  ): void {
    if (this.fViews.has(name)) {
      throw new Error(`ViewRegistry.register() - trying to register view ${name} multiple times.`);
    }
    const load = async (isAhead: boolean) =>
      (typeof screen === 'function'
        ? (await this.gChunks.require(needs, screen as ViewLoader, isAhead)).default
        : screen) as Component;
    const view: Entry = {
      params,
      unshownParams,
      load: async (isAhead) => (view.component ??= markRaw(await load(isAhead))),
    };
    this.fViews.set(name, view);
  }

  /** Takes what loads the table of all other screens, which is done when the first of them is asked for. */
  addLater(loadTable: () => Promise<View[]>): void {
    this.fOthers = loadTable;
  }

  /** The screen's component, or null when no screen has the name. */
  async getComponentFor(name: string, isAhead = false): Promise<Component | null> {
    if (!this.has(name)) await this.addOthers(isAhead);
    return (await this.fViews.get(name)?.load(isAhead)) ?? null;
  }

  /** Has the screen's code there by the time that a tap asks for it. Never fails: the tap then asks again. */
  async fetchAhead(name: string): Promise<void> {
    await this.getComponentFor(name, true).catch(() => undefined);
  }

  getDefaultParamsFor(name: string): ViewParams {
    return this.fViews.get(name)?.params ?? {};
  }

  /** The parameters by which one page of the view differs from another. */
  getShownParams<Params extends ViewParams & { viewName: string }>(params: Params): Params {
    const shown = { ...params };
    for (const name of this.fViews.get(params.viewName)?.unshownParams ?? []) delete shown[name];
    return shown;
  }

  /** Whether the screen can be shown without waiting for its code. */
  isLoaded(name: string): boolean {
    return Boolean(this.fViews.get(name)?.component);
  }

  has(name: string): boolean {
    return this.fViews.has(name);
  }

  private async addOthers(isAhead: boolean): Promise<void> {
    const loadTable = this.fOthers;
    if (!loadTable) return;
    const views = await this.gChunks.require([], loadTable, isAhead);
    // Whoever asked at the same time may have been quicker.
    if (this.fOthers !== loadTable) return;
    this.fOthers = undefined;
    for (const view of views) this.add(...view);
  }
}
