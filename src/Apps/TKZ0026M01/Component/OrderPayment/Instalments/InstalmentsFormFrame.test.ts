import { expect, it, vi } from 'vitest';
import { mountComponent } from '@/Core/UI/testing/mountComponent';
import { Content } from '@/services/content/identifiers';
import { Korvo } from '@/framework/identifiers';
import { Instalments } from '@/services/instalments/identifiers';
import { startShop } from '../../../start/testing/startShop';
import { laterComponents } from '../../UI/laterComponents';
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
