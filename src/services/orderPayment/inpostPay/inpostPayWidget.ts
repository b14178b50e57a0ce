import { loadScript } from '@/framework/utils/page/loadScript';

export const INPOST_PAY_ELEMENT = 'inpost-izi-button';

export interface InpostPayConfiguration {
  apiBaseUrl: string;
  merchantClientId: string;
  basketBindingApiKey?: string;
  /** Binds the basket, and answers the key of the binding. */
  unboundWidgetClicked(): Promise<string>;
  handleBasketEvent(name: string): boolean;
  language: 'pl';
  webView: true;
}

export interface InpostPayWidget {
  refresh(configuration: InpostPayConfiguration): void;
}

const page = globalThis as { InPostPayWidget?: { init(configuration: InpostPayConfiguration): InpostPayWidget } };

/** InPost's own script draws the widget; it is fetched when a customer first gets to see it. */
export async function initialiseInpostPayWidget(
  scriptUrl: string,
  configuration: InpostPayConfiguration,
): Promise<InpostPayWidget> {
  if (!configuration.merchantClientId) throw new Error('The widget needs a merchant');
  if (!page.InPostPayWidget) await loadScript(scriptUrl);
  return page.InPostPayWidget!.init(configuration);
}
