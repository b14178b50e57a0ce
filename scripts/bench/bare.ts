// What the application's start is measured against: the same toolkit with a tab bar and nothing else.
import '@ionic/vue/css/core.css';
import '@ionic/vue/css/structure.css';
import { IonApp, IonContent, IonicVue, IonLabel, IonTab, IonTabBar, IonTabButton, IonTabs } from '@ionic/vue';
import { createApp, h } from 'vue';

const tabs = ['Start', 'Kategorie', 'Plus', 'Koszyk', 'Konto'];
const pages = tabs.map((tab) => h(IonTab, { tab }, () => h(IonContent, () => tab)));
const buttons = tabs.map((tab) => h(IonTabButton, { tab }, () => h(IonLabel, () => tab)));

createApp(() => h(IonApp, () => h(IonTabs, () => [...pages, h(IonTabBar, { slot: 'bottom' }, () => buttons)])))
  .use(IonicVue, { mode: 'md' })
  .mount('#korvo');
