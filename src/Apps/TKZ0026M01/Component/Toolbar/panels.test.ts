/*
 * Checks the panels of the toolbar, from the tree that draws a value to the ones that switch the
 * stage, the returns and the page in front. The tests of drawing alone mount a component with
 * plain props. The others start the shop with the chunks they need and mount the panel, or resolve
 * its class, from that same container, so that a click can be followed into the services it
 * changes. Many effects come after a promise, which is why they are polled for.
 */
import { nextTick } from 'vue';
import { expect, it, vi } from 'vitest';
import { Ondrel } from '@/api/identifiers';
import { startShop } from '@/Apps/TKZ0026M01/start/testing/startShop';
import { mountComponent } from '@/Core/UI/testing/mountComponent';
import { Korvo } from '@/framework/identifiers';
import { Navigation } from '@/services/navigation/identifiers';
import { TabNames } from '@/services/navigation/tabs';
import { ViewName } from '@/services/navigation/viewNames';
import { Returns } from '@/services/returns/identifiers';
import { ToolbarModal } from '@/services/toolbar/constants';
import { Toolbar } from '@/services/toolbar/identifiers';
import { installGlobalComponents } from '../UI/installGlobalComponents';
import CartDebugBoxPackersProducts from './Cart/CartDebugBoxPackersProducts.vue';
import TestGuidePages from './Editor/TestGuidePages.vue';
import ApiEnvironment, { ApiEnvironment as ApiEnvironmentClass } from './Tools/ApiEnvironment.vue';
import ToolbarComplaintsAndReturns from './Tools/ToolbarComplaintsAndReturns.vue';
import TreeData from './TreeData.vue';

const install = installGlobalComponents;
/**
 * Takes the first button whose text contains the given one. Without a match it gives undefined,
 * and the click that follows throws.
 */
const buttonWith = (element: Element, text: string) =>
  [...element.querySelectorAll('button')].find(({ textContent }) => textContent.includes(text))!;

it('draws of a tree what is open, without its secrets, and ends where a value holds itself', async () => {
  const value: Record<string, unknown> = { a: [], b: { c: null }, password: 'Haslo123', list: Array(250).fill(1) };
  // The fifth key leads back to the object itself, so a drawing that followed it would not end. It
  // counts like the others, hence "Object (5)".
  value.self = value;
  const { element, props } = mountComponent(TreeData, { props: { dataKey: 'Object', dataValue: value }, install });
  expect(element.textContent.trim()).toBe('Object (5)');
  buttonWith(element, 'Object').click();
  await nextTick();
  expect(element.textContent).toMatch(/0\s*a \(0\) \[ ]\s*: \[ ].*password\s*: \*\*\*/s);
  // The null lies inside b, which is still closed, so neither it nor the password may be in the
  // text yet.
  expect(element.textContent).not.toMatch(/Haslo|null/);

  props.expandAll = true;
  await nextTick();
  await nextTick();
  expect(element.querySelector('.is-null')?.textContent).toBe(': null');
  // Of the 250 entries 100 are drawn and the rest is only counted: 250 - 100 = 150.
  expect(element.textContent).toContain('150 more');
  // The 100 drawn entries leave room for fewer than 20 other nodes, so this also fails if the
  // value that holds itself is unfolded again and again.
  expect(element.querySelectorAll('.tree-data').length).toBeLessThan(120);
});

it('switches the stage for the next start, and empties what the other one has answered', async () => {
  // Stubbed before the shop starts, so that the stage has its address by the time the panel is
  // drawn. The {origin} in it is expected to become the origin of the window.
  vi.stubEnv('SHOP_API_URL_PRE', '{origin}/_pre/api');
  const { container } = await startShop({ chunks: ['Toolbar'] });
  const clear = vi.spyOn(container.get(Korvo.CacheDriver), 'clear');
  const onEnvChanged = vi.fn();
  const { element } = mountComponent(ApiEnvironment, { container, install, props: { onEnvChanged } });
  expect([...element.querySelectorAll('button')].map(({ textContent }) => textContent.trim())).toEqual([
    'Toolbar.Modal.Tools.Api.prod',
    'Toolbar.Modal.Tools.Api.pre',
  ]);

  buttonWith(element, 'pre').click();
  await expect.poll(() => onEnvChanged.mock.calls).toEqual([[250]]);
  expect(clear).toHaveBeenCalledOnce();
  const { origin } = window.location;
  expect(container.get(Ondrel.OndrelRequestStorage).apiEnv).toMatchObject({
    env: 'pre',
    apiUrl: `${origin}/_pre/api`,
  });
  vi.unstubAllEnvs();
});

it('ends the switch to a stage that has no address, and stores nothing', async () => {
  const { container } = await startShop({ chunks: ['Toolbar'] });
  // Taken out before the spy below replaces the property, so this is the real function. It is
  // called without its service, and must go on working that way.
  const { loadConfigForApp } = container.get(Toolbar.ToolbarEnvironments);
  const config = await loadConfigForApp({ appCode: 'TKZ0026M01', stage: 'rc' });
  // Only the address is emptied; the rest is the real configuration, so the refusal can come from
  // nothing but the address.
  vi.spyOn(container.get(Toolbar.ToolbarEnvironments), 'loadConfigForApp').mockResolvedValue({
    ...config,
    api: { ...config.api, url: '' },
  });
  // Resolved without being mounted, so that the rejection of handleClick can be awaited directly.
  const environment = container.resolve(ApiEnvironmentClass);
  await expect(environment.handleClick('rc')).rejects.toThrow('API URL is not defined for stage: rc');
  expect(container.get(Ondrel.OndrelRequestStorage).apiEnv).toBeNull();
});

it('switches returns for this run, and shows the thank-you page in place of the panel', async () => {
  const { container } = await startShop({ chunks: ['Toolbar', 'Returns', 'Complaints'] });
  const toolbar = container.get(Toolbar.ToolbarService);
  toolbar.openModal(ToolbarModal.COMPLAINTS_AND_RETURNS);
  const { element } = mountComponent(ToolbarComplaintsAndReturns, { container, install });
  // Skips three inputs and takes the fourth, so the order of the switches in the panel matters
  // here.
  const [, , , returns] = element.querySelectorAll<HTMLInputElement>('input');
  returns.click();
  await nextTick();
  expect(container.get(Returns.CustomerReturnsService).isReturnsForMarketplaceEnabled).toBe(true);

  buttonWith(element, 'NewComplaintThankYouPage').click();
  // The tab and its view stack are read only after the panel has gone, as the click does its work
  // asynchronously.
  await expect.poll(() => toolbar.modalComponent).toBeNull();
  const tabs = container.get(Navigation.MainTabsService);
  expect(tabs.state.activeTab).toBe(TabNames.TAB_ACCOUNT);
  expect(tabs.getViewStackForActiveTab()?.currentViewName).toBe(ViewName.COMPLAINT_THANK_YOU_PAGE);
  expect(toolbar.state.isToolbarDrawerOpen).toBe(false);
});

it('opens a guide by its address, and takes the panel from above it', async () => {
  const { container } = await startShop({ chunks: ['Toolbar', 'Help'] });
  const toolbar = container.get(Toolbar.ToolbarService);
  toolbar.openModal(ToolbarModal.EDITOR);
  const { element } = mountComponent(TestGuidePages, { container, install });
  buttonWith(element, 'Ranking').click();
  await expect.poll(() => toolbar.modalComponent).toBeNull();
  // The last entry is the page on top of the stack.
  const [page] = container.get(Navigation.MainTabsService).getViewStackForActiveTab()!.viewsParams.slice(-1);
  expect(page).toMatchObject({ viewName: ViewName.GUIDE_PAGE, html: expect.stringContaining('Najcichsza') });
});

it('tells which box a product is in, and which products are exceptions', async () => {
  // The measures are the same for all products, so only the description tells one from another.
  const product = (description: string) => ({ width: 1, length: 2, depth: 3, weight: 4, description });
  // Two empty boxes come first, so the products of the third must show #3, its index 2 plus one.
  // Mikser is both packed and an exception, yet is expected in a single row.
  const boxPacker = {
    transport_type_name: 'Kurier',
    packed_box_list: [
      { packed_items: [] },
      { packed_items: [] },
      { packed_items: [product('Radio'), product('Mikser')] },
    ],
    exception_products_to_pack: [product('Mikser')],
    not_packed_products: [[product('Pralka')]],
  };
  const { element, find } = mountComponent(CartDebugBoxPackersProducts, { props: { boxPacker }, install });
  expect(element.querySelector('table')).toBeNull();
  const details = find<HTMLDetailsElement>('details');
  details.open = true;
  // A browser sends this event later by itself; sending it by hand spares the test the wait.
  details.dispatchEvent(new Event('toggle'));
  await nextTick();
  const rows = [...element.querySelectorAll('.name')].map(({ parentElement }) => parentElement!.children);
  expect(rows.map(([, packed]) => packed.textContent.trim().slice(0, 2))).toEqual(['#3', '#3', '']);
  // The rows are Radio, Mikser and Pralka. The exception is told by a cell without a dash, so only
  // Mikser has an empty text there.
  expect(rows.map(([, , exception]) => exception.textContent.trim())).toEqual(['-', '', '-']);
});
