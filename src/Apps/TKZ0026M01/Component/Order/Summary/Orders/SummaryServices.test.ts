import { expect, it } from 'vitest';
import { mountComponent } from '@/Core/UI/testing/mountComponent';
import { startShop } from '../../../../start/testing/startShop';
import { firstComponents } from '../../../UI/firstComponents';
import { laterComponents } from '../../../UI/laterComponents';
import SummaryServices from './SummaryServices.vue';

it('names what is charged for the services of all pieces', async () => {
  const { container } = await startShop({ chunks: ['Order', 'ProductServices'] });
  const row = { serviceId: 1, name: 'Wniesienie', quantity: 2, priceGross: 14_900 };
  const older = { name: 'Montaż', type: 'SERVICE', price_gross: 5000 };
  const services = [row, older].map((service, at) => ({ ...service, hash: String(at) }));
  const { element } = mountComponent(SummaryServices, {
    container,
    props: { cartElement: { quantity: 2, cart_item: {} }, services },
    install(app) {
      for (const [name, component] of Object.entries({ ...firstComponents, ...laterComponents }))
        app.component(name, component);
      // Its drawer with a description stays closed.
      app.config.globalProperties.$escapeHtml = (text) => text;
    },
  });
  expect(element.textContent.match(/\d+,\d\d/g)).toEqual(['298,00', '100,00']);
});
