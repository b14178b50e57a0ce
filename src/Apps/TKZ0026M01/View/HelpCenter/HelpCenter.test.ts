import { expect, it, vi } from 'vitest';
import { mountComponent } from '@/Core/UI/testing/mountComponent';
import { startShop } from '../../start/testing/startShop';
import { installGlobalComponents } from '../../Component/UI/installGlobalComponents';
import HelpCenter from './HelpCenter.vue';

it('says that the questions are missing, not that none was found, and finds them once they are there', async () => {
  const { container, sandbox } = await startShop({ chunks: ['Help'] });
  sandbox.fault({ kind: 'status', path: '/api/pages/shorts', times: 1 });
  const { element } = mountComponent(HelpCenter, { container, install: installGlobalComponents });
  const search = await vi.waitUntil(() => element.querySelector<HTMLInputElement>('[type=search]'), 5_000);
  search.value = 'paczka';
  search.dispatchEvent(new Event('input', { bubbles: true }));
  await vi.waitFor(() => expect(element.textContent).toContain('HelpCenter.Search.Failed'), 5_000);
  expect(element.textContent).not.toContain('HelpCenter.Search.NotFound');

  element.querySelector<HTMLElement>('.help-center-search [role=alert] button')!.click();
  await vi.waitFor(() => expect(element.textContent).toContain('Gdzie jest moja paczka?'), 5_000);
});
