import { vShow, type App } from 'vue';
import { testIdentifier } from './testIdentifier';

type Configure = (app: App) => void;

/** Prepares the component application before it is mounted. */
export class ComponentConfigService {
  private fConfigure?: Configure;

  /** What the application itself registers. */
  use(configure: Configure): void {
    this.fConfigure = configure;
  }

  initialize(app: App): void {
    app.directive('cy', testIdentifier);
    app.directive('optional-show', vShow);
    this.fConfigure?.(app);
  }
}
