import { IonicVue } from '@ionic/vue';
import '@/Core/UI/styles/index.css';
import { installGlobalComponents } from '@/Apps/TKZ0026M01/Component/UI/installGlobalComponents';
import { FrontReadyEvent, FrontStartupEvent } from '@/framework/events/appEvents';
import { Korvo } from '@/framework/identifiers';
import GalleryPage from './GalleryPage.vue';
import { galleryContainer } from './galleryContainer';
import { settings } from './settings';

const needsShop = settings.demo.endsWith('.shop');
const container = await (needsShop ? (await import('./shopContainer')).shopContainer() : galleryContainer());
if (!needsShop) {
  container.get(Korvo.ComponentConfigService).use((app) => {
    app.use(IonicVue, { mode: settings.platform, innerHTMLTemplatesEnabled: true });
    installGlobalComponents(app);
  });
}
container.flushQueue();
const events = container.get(Korvo.Events);
await events.trigger(FrontStartupEvent);
await container.get(Korvo.TranslationService).createTranslations();

const app = container.get(Korvo.AppRunner).createApp(GalleryPage);
// A demo that fails is an error of the page, which the checks notice.
app.config.errorHandler = reportError;
app.mount('#gallery');
await events.trigger(FrontReadyEvent);
