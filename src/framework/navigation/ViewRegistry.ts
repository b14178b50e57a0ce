import { markRaw, type Component } from 'vue';
import { loadOnline } from '@/framework/utils/loadOnline';

type ViewParams = Record<string, unknown>;
type ViewLoader = () => Promise<{ default: unknown }>;

interface View {
  component?: Component;
  readonly load: () => Promise<Component>;
  readonly params: ViewParams;
}

/** The screens by view name. A screen's code is loaded when it is first shown. */
export class ViewRegistry {
  private readonly fViews = new Map<string, View>();

  /** The parameters are defaults, which whoever opens the view can override. */
  add(name: string, loader: ViewLoader, params: ViewParams = {}): void {
    if (this.fViews.has(name)) {
      throw new Error(`ViewRegistry.register() - trying to register view ${name} multiple times.`);
    }
    const view: View = {
      params,
      load: async () => (view.component ??= markRaw((await loadOnline(loader)).default as Component)),
    };
    this.fViews.set(name, view);
  }

  /** The screen's component, or null when no screen has the name. */
  async getComponentFor(name: string): Promise<Component | null> {
    return (await this.fViews.get(name)?.load()) ?? null;
  }

  getDefaultParamsFor(name: string): ViewParams {
    return this.fViews.get(name)?.params ?? {};
  }

  has(name: string): boolean {
    return this.fViews.has(name);
  }
}
