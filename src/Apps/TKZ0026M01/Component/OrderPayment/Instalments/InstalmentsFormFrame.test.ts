import { nextTick } from 'vue';
import { expect, it, vi } from 'vitest';
import UIInput from '@/Core/UI/Component/UIInput.vue';
import { mountComponent } from '@/Core/UI/testing/mountComponent';
import { Content } from '@/services/content/identifiers';
import { Korvo } from '@/framework/identifiers';
import { Instalments } from '@/services/instalments/identifiers';
import { startShop } from '../../../start/testing/startShop';
import { laterComponents } from '../../UI/laterComponents';
import InstalmentsFormFirstPayment from './InstalmentsFormFirstPayment.vue';
import InstalmentsFormFrame from './InstalmentsFormFrame.vue';

it("gives the pictures of the leasing's note the shop's host, also inside an application", async () => {
  const { container } = await startShop({ chunks: ['Instalments', 'OrderPayment'] });
  const app = container.get(Korvo.AppService);
  app.setConfig({ ...app.getConfig(), baseUrl: 'https://shop.example' });
  const picture = 'media/cache/resolve/a.png';
  const content = `<p>Leasing <img src="/${picture}"> <img src="https://other.example/${picture}"></p>`;
  vi.spyOn(container.get(Content.CMSService), 'getCmsContent').mockResolvedValue({ content } as never);
  const offers = container.get(Instalments.InstalmentService);
  vi.spyOn(offers, 'state', 'get').mockReturnValue({ ...offers.state, isLoading: false });
  vi.spyOn(offers, 'loadInstalmentForSource').mockResolvedValue();
  const { element } = mountComponent(InstalmentsFormFrame, {
    container,
    props: { amount: 100_000, isLeasing: true },
    install(vue) {
      for (const [name, component] of Object.entries(laterComponents)) vue.component(name, component);
    },
  });
  const pictures = () => [...element.querySelectorAll('img')].map(({ src }) => src);
  await expect.poll(pictures).toEqual([`https://shop.example/${picture}`, `https://other.example/${picture}`]);
});

it.each([
  ['50.50', 5050],
  ['1 000', 100_000],
  ['100,50 zł', 10_050],
  ['1.000,50', 100_050],
])('takes "%s" as a first payment', async (text, grosze) => {
  const { container } = await startShop({ chunks: ['Instalments', 'OrderPayment'] });
  const offers = container.get(Instalments.InstalmentService);
  vi.spyOn(offers, 'orderTotal', 'get').mockReturnValue(300_000);
  const { find } = mountComponent(InstalmentsFormFirstPayment, {
    container,
    install: (vue) => vue.component('UIInput', UIInput),
  });
  const field = find<HTMLInputElement>('input');
  field.value = text;
  field.dispatchEvent(new Event('input'));
  await nextTick();
  field.dispatchEvent(new Event('blur'));
  expect(offers.state.firstPayment).toBe(grosze);
});
