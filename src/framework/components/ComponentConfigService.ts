import { vShow, type App } from 'vue';
import { RouterView } from './RouterView';
import { testIdentifier } from './testIdentifier';

type Configure = (app: App) => void;

/** Prepares the component application before it is mounted. */
export class ComponentConfigService {
  private fConfigure?: Configure;
  private readonly fExtensions: Configure[] = [];
  private readonly fApps = new Set<App>();

  /** What the application itself registers. */
  use(configure: Configure): void {
    this.fConfigure = configure;
  }

  /** What arrives later is registered with the applications that run already too. */
  extend(configure: Configure): void {
    this.fExtensions.push(configure);
    this.fApps.forEach((app) => configure(app));
  }

  initialize(app: App): void {
    app.component('RouterView', RouterView);
    app.directive('cy', testIdentifier);
    app.directive('optional-show', vShow);
    this.fConfigure?.(app);
    for (const configure of this.fExtensions) configure(app);
    this.fApps.add(app);
    app.onUnmount(() => this.fApps.delete(app));
  }
}
