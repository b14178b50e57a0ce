import { AsyncContainerLoader } from '@/framework/app/AsyncContainerLoader';
import { ComponentConfigService } from '@/framework/components/ComponentConfigService';
import type { AppConfig } from '@/framework/config/AppConfig';
import { Korvo } from '@/framework/identifiers';
import { Container } from '@/framework/ioc';
import { frameworkLoader } from '@/framework/loader';
import { coreStorageLoader } from '@/framework/storage/loader';
import { Common } from '@/services/common/identifiers';
import { PriceService } from '@/services/common/settings/PriceService';
import { Device } from '@/services/device/identifiers';
import { formsLoader } from '@/services/forms/loader';
import { Navigation } from '@/services/navigation/identifiers';
import { UI } from '@/services/ui/identifiers';
import { uiLoader } from '@/services/ui/loader';
import { uiStartLoader } from '@/services/ui/startLoader';
import { WishList } from '@/services/wishList/identifiers';
import { dictionaries } from '@/texts';
import { bindFormsPlatform } from './formsPlatform';

/** The real services of the kit, without the application's start-up and without a platform. */
export async function galleryContainer(): Promise<Container> {
  const container = new Container();
  for (const loader of [frameworkLoader, coreStorageLoader, uiStartLoader, uiLoader, formsLoader]) loader(container);
  container.bind(Korvo.AsyncContainerLoader, AsyncContainerLoader);
  container.bindMock(WishList.WishListManagerService, { getDefaultWishListForProducts: () => null });
  container.bind(Korvo.ComponentConfigService, ComponentConfigService);
  container.bindMock(Korvo.Logger, {
    debug: () => undefined,
    info: () => undefined,
    warn: console.warn,
    error: console.error,
  });
  bindFormsPlatform(container);
  container.bind(Common.PriceService, PriceService);
  container.bindMock(Common.WebsiteService, { currency: 'PLN' });
  container.bindMock(Navigation.MainTabsService, {
    getViewStackForActiveTab: () => null,
    watchPage: () => () => true,
  });
  container.bindMock(Navigation.Router, {});
  container.bindInstance(Korvo.MainViewStacks, []);
  container.bindMock(Device.ScreenReaderService, { isEnabled: false });
  container.bindMock(Common.ControlPanelService, { getValue: async () => null });
  container.get(UI.SwipeService).initialize();
  container.get(Korvo.AppService).setConfig({
    translations: { defaultLang: 'pl', supportedLangs: ['pl'] },
  } as Partial<AppConfig> as AppConfig);
  container.get(Korvo.TranslationService).use({ pl: dictionaries });
  await Promise.all(Object.keys(dictionaries).map((name) => container.get(Korvo.TranslationService).loadChunk(name)));
  return container;
}
