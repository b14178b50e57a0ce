/*
 * Runs the help centre, the guides and the links to help topics against a started shop with a
 * sandbox behind it. Each test starts its own shop, so neither state nor faults carry over. The
 * help centre tests share a helper that loads the data and offers short ways to search and to read
 * the tiles, while the guide and navigation tests fetch their services from the container
 * themselves. Expected ids, names and counts depend on the sandbox's data.
 */
import { expect, it } from 'vitest';
import { startShop } from '@/Apps/TKZ0026M01/start/testing/startShop';
import { HELP_QUESTIONS } from '../../../sandbox/model/shop/help';
import { Links } from '@/services/links/identifiers';
import { Navigation } from '@/services/navigation/identifiers';
import { ViewName } from '@/services/navigation/viewNames';
import { Help } from './identifiers';

/**
 * Loads the menu, the FAQ and the questions' content one after the other before any search. The
 * returned search gives only the questions that may be listed; the state's filteredQuestions can
 * hold more.
 */
async function open() {
  const shop = await startShop({ chunks: ['Help'] });
  const help = shop.container.get(Help.HelpCenterService);
  await help.loadMenu();
  await help.loadFAQ();
  await help.loadQuestionsContent();
  const search = (text: string) => {
    help.setSearchValue(text);
    help.search();
    return help.state.filteredQuestions.filter(({ visibleAsQuestion }) => visibleAsQuestion);
  };
  const tiles = () => help.getTilesRelatedToQuestions().map(({ name }) => name);
  return { ...shop, help, search, tiles };
}

it('searches all questions, with or without Polish letters, by their words alone', async () => {
  const { help, search } = await open();
  expect(help.state.questionsContent).toHaveLength(HELP_QUESTIONS.length);
  // Compares ids from two spellings, so the test doesn't depend on which questions match; the next
  // check rules out that both lists are empty.
  expect(search('płatność').map(({ id }) => id)).toEqual(search('PLATNOSC').map(({ id }) => id));
  expect(help.state.filteredQuestions.length).toBeGreaterThan(1);
  expect(search('zamówieni')[0].name).toContain('zamówieni');
  // The word names an HTML element, so finding nothing shows that markup isn't searched.
  expect(search('strong')).toEqual([]);
});

it("gives each answer the address of its topic's page and tab, and lists none without a page", async () => {
  const { help, search, tiles } = await open();
  const [question] = search('dla pracowników');
  // The question's address is relative, and URL needs a base to parse it; the host itself isn't
  // checked.
  const url = new URL(question.url!, 'https://shop.test');
  expect(url.pathname).toBe('/centrum-pomocy/karta-podarunkowa');
  expect(Object.fromEntries(url.searchParams)).toEqual({ scrollTo: String(question.id), tab: 'Dla firm' });
  expect(tiles()).toEqual(['Karta podarunkowa']);

  // A question does match here, but it isn't visible as one. So the helper returns nothing while
  // the state still holds it, and notFound is true.
  expect(search('wysłać CV')).toEqual([]);
  expect(help.state).toMatchObject({ filteredQuestions: [{ name: expect.any(String) }], notFound: true });
});

it('leads who looks for a person to the contact page, and tells when nothing is found', async () => {
  const { help, search, tiles } = await open();
  search('qqqq');
  expect(help.state).toMatchObject({ notFound: true, filteredQuestions: [] });
  search('kontak');
  expect([help.state.notFound, tiles()]).toEqual([false, expect.arrayContaining(['Kontakt'])]);
  // Two letters that only begin a contact word are enough to bring up the tile.
  search('ko');
  expect(tiles()).toContain('Kontakt');
  // An empty phrase resets the search instead of counting as one without results.
  search('');
  expect(help.state).toMatchObject({ notFound: false, filteredQuestions: [] });
});

it("asks again for a page's text that could not be had", async () => {
  const { help, sandbox, requests } = await open();
  // The fault applies once, so the first load fails and the second gets through.
  sandbox.fault({ kind: 'status', status: 500, path: '/api/pages*', times: 1 });
  await help.loadContentForZone('help_center_payments');
  expect(help.state.zoneCMSContent.help_center_payments).toBeNull();
  await help.loadContentForZone('help_center_payments');
  await help.loadContentForZone('help_center_payments');
  expect(help.state.zoneCMSContent.help_center_payments?.content).toContain('faq-arrow');
  // Three loads make two requests: the failed one and its repeat. The third finds the text already
  // in the state.
  expect(requests.filter((request) => request.includes('help_center_payments'))).toHaveLength(2);
});

it("lists a category's guides and those of the others, each with the number of its pages", async () => {
  const { container } = await startShop({ chunks: ['Help'] });
  const guides = container.get(Help.GuideService);
  // This is an article's address, which lies below its category's link, so the category is
  // recognised by the part they share.
  await guides.loadMenu('/poradniki/kawa/ekspres-na-lata');
  expect(guides.state.sortMainCategoryActive?.label).toBe('Kawa');
  await guides.loadGuideCategory('published_date_desc', 1, '7901', 'default');
  await guides.loadGuideGroups('published_date_desc', 1);
  expect(guides.state.guides[0]).toMatchObject({ name: 'Jaki telewizor wybrać?' });
  expect(guides.state.guidesTotalPages).toBe(1);
  // One number for each menu category, in menu order; a category without guides keeps its empty
  // group.
  expect(guides.state.guideCategories.map(({ data }) => data.length)).toEqual([3, 2, 2, 0]);

  // Mode 0 searches by phrase. Nothing matches, so the four latest guides are put into guides as
  // suggestions.
  await guides.loadSearchGuides('name_asc', 'nic takiego', 1, 0);
  expect(guides.state).toMatchObject({ searchGuides: [], guidesTotal: 0, guidesType: 'SEARCH_RESULT' });
  expect(guides.state.guides).toHaveLength(4);
  // Any other mode reads the value as a tag's number, and the state ends up with the tag's name.
  await guides.loadSearchGuides('name_asc', '7952', 1, 1);
  expect(guides.state.searchValue).toBe('kawa');
});

it('opens a topic on top of the help centre from which the customer comes, else in the account', async () => {
  const { container } = await startShop();
  const tabs = container.get(Navigation.MainTabsService);
  const shown = () => tabs.getViewStackForActiveTab()!.viewsParams.map(({ viewName }) => viewName);
  const open = () => container.get(Links.DeepLinkingService).handleUrl('/centrum-pomocy/platnosci');
  await tabs.getViewStackForActiveTab()!.push(ViewName.HELP_CENTER);
  await open();
  // The slice skips the view at the bottom of the stack, which was there before the push.
  expect(shown().slice(1)).toEqual([ViewName.HELP_CENTER, ViewName.HELP_CENTER_PAYMENTS]);

  // Going back to the bottom view removes the help centre, so the same link now has to switch to
  // the account tab.
  await tabs.getViewStackForActiveTab()!.popTo(0);
  await open();
  expect(tabs.getViewStackForActiveTab()!.name).toBe('account');
  expect(shown().at(-1)).toBe(ViewName.HELP_CENTER_PAYMENTS);
});
