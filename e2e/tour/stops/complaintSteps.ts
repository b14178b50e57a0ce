/*
 * Stops that walk through the steps of filing a complaint and halt at one chosen screen, be it a
 * question, a refusal or an error message. Three helpers build on one another: the first begins
 * the complaint of an order, the second also picks the product area, and the third also gives a
 * reason and reaches the description, so a stop joins in at the depth it needs. Most stops come
 * from a small factory that hands on the page and the shop; those that need the sandbox or have no
 * customer are written out in full. A stop finishes by waiting for the heading or text it is meant
 * to show.
 */
import type { Page } from '@playwright/test';
import { beginComplaint, LANDING, openComplaints, openGuestForm } from '../../account/complaintSteps';
import { beginComplaintOf, chooseArea, giveReason } from '../../account/complaintWizardSteps';
import { seeHeading, tapButton } from '../../account/customerSteps';
import { COMPANY_ORDERS } from '../../../sandbox/seed/past';
import { STALA } from '../../account/orderSteps';
import type { Shop } from '../../Shop';
import type { Stop } from '../Stop';

const NOT_WORKING = 'Produkt nie działa';

/**
 * The order is a key such as 'several' or 'sold-out', resolved by beginComplaintOf. Waiting for
 * the heading makes sure that a caller's next tap lands on the choice of area and not on the page
 * before it.
 */
async function seeAreas(page: Page, shop: Shop, order: string): Promise<void> {
  await beginComplaintOf(page, shop, order);
  await seeHeading(page, 'Czego dotyczy reklamacja?');
}

/**
 * No heading is awaited after the area is chosen, so callers wait for whatever their next step
 * brings up.
 */
async function seeReasons(page: Page, shop: Shop, order = 'one'): Promise<void> {
  await seeAreas(page, shop, order);
  await chooseArea(page, 'Zgłoś produkt');
}

/**
 * Leaving out the order passes undefined on, which makes the default in seeReasons apply:
 * describe(page, shop, NOT_WORKING) therefore works on order 'one'. It suits only orders and
 * reasons that lead straight to 'Opisz problem'; some combinations below put another question
 * first.
 */
async function describe(page: Page, shop: Shop, reason: string, order?: string): Promise<void> {
  await seeReasons(page, shop, order);
  await giveReason(page, reason);
  await seeHeading(page, 'Opisz problem');
}

const stop = (name: string, go: (page: Page, shop: Shop) => Promise<unknown>, more: Partial<Stop> = {}): Stop => ({
  name,
  customer: STALA,
  isAlone: true,
  go: (page, { shop }) => go(page, shop),
  ...more,
});

export const complaintSteps: Stop[] = [
  stop('areas', (page, shop) => seeAreas(page, shop, 'several')),
  stop('areas-of-a-seller', (page, shop) => seeAreas(page, shop, 'sellers')),
  stop('leaving', async (page, shop) => {
    await seeAreas(page, shop, 'several');
    // Matches any label that begins with this word, so the button may carry more text after it.
    await tapButton(page, /^Wróć/);
    await seeHeading(page, 'Przerwać zgłoszenie?');
  }),
  stop('products', async (page, shop) => {
    await seeAreas(page, shop, 'several');
    // Dalej is tapped with no product ticked in between, which is what brings up the request to
    // tick one.
    await tapButton(page, 'Zgłoś produkt');
    await tapButton(page, 'Dalej');
    await page.getByText('Zaznacz produkt').waitFor();
  }),
  stop('blocked', async (page, shop) => {
    await seeAreas(page, shop, 'sold-out');
    // With this order the product area leads to a button for seeing a complaint, not to the
    // reasons, so seeReasons is of no use here.
    await tapButton(page, 'Zgłoś produkt');
    await page.getByRole('button', { name: 'Zobacz reklamację' }).waitFor();
  }),
  {
    name: 'not-begun',
    customer: STALA,
    isAlone: true,
    expectedErrors: [/500/],
    async go(page, { sandbox, shop }) {
      // The fault has to be in place before the complaint is begun, or the request would get its
      // normal answer. seeAreas is avoided because it would wait for the area heading instead of
      // the message.
      await sandbox.fault({ kind: 'status', path: '/api/refund-complaint/order-email' });
      await beginComplaintOf(page, shop, 'one');
      await page.getByText('Nie możemy tego teraz sprawdzić').waitFor();
    },
  },
  {
    name: 'areas-failed',
    customer: STALA,
    isAlone: true,
    expectedErrors: [/500/],
    async go(page, { sandbox, shop }) {
      // Same order and same steps as in 'not-begun', but the products request fails instead of the
      // one for the order's e-mail, which gives a different message.
      await sandbox.fault({ kind: 'status', path: '/api/refund-complaint/products' });
      await beginComplaintOf(page, shop, 'one');
      await page.getByText('Nie udało się wczytać').waitFor();
    },
  },
  stop('reasons', async (page, shop) => {
    await seeReasons(page, shop);
    // Going on without a reason is what triggers the prompt.
    await tapButton(page, 'Dalej');
    await page.getByText('Wybierz powód reklamacji').waitFor();
  }),
  stop('guarantor', async (page, shop) => {
    // The reason is the one that takes order 'one' straight to the description; with order 'first'
    // it leads to the question of who should handle the complaint, so describe would wait in vain.
    await seeReasons(page, shop, 'first');
    await giveReason(page, NOT_WORKING);
    await seeHeading(page, 'Kto ma się tym zająć?');
  }),
  stop('description', (page, shop) => describe(page, shop, NOT_WORKING)),
  stop('description-empty', async (page, shop) => {
    await describe(page, shop, NOT_WORKING);
    await tapButton(page, 'Dalej');
    await page.getByText('Napisz co najmniej').waitFor();
  }),
  stop('unfinished', async (page, shop) => {
    await describe(page, shop, NOT_WORKING);
    // A reload cuts off requests still under way and clears the page's memory, so the shop settles
    // first. The unfinished complaint then has to come back from what outlived the page.
    await shop.settle();
    await page.reload();
    await openComplaints(page);
    await seeHeading(page, 'Niedokończona reklamacja');
  }),
  stop('unfinished-and-another', async (page, shop) => {
    await describe(page, shop, NOT_WORKING);
    await shop.settle();
    await page.reload();
    // The draft belongs to order 'one', the default in describe. Beginning with a different order
    // is what makes the shop point to the unfinished complaint.
    await beginComplaintOf(page, shop, 'washer');
    await seeHeading(page, 'Masz niedokończoną reklamację');
  }),
  stop('unfinished-thrown-away', async (page, shop) => {
    await describe(page, shop, NOT_WORKING);
    await shop.settle();
    await page.reload();
    await openComplaints(page);
    // Goes no further than the confirmation, so the draft is not yet deleted.
    await tapButton(page, 'Usuń');
    await seeHeading(page, 'Usunąć reklamację?');
  }),
  {
    name: 'unfinished-of-a-guest',
    isAlone: true,
    async go(page, { shop }) {
      // The fetch runs inside the page, so its relative path resolves against the address already
      // open there. The guest's number and e-mail come from the sandbox's answer and are not fixed
      // here.
      const { number, email } = await page.evaluate(async () => (await fetch('/_sandbox/guest-order')).json());
      await shop.open(LANDING);
      await openGuestForm(page);
      await beginComplaint(page, number, { 'E-mail z zamówienia': email });
      await chooseArea(page, 'Zgłoś produkt', /Czajnik/);
      await giveReason(page, 'Produkt dotarł uszkodzony');
      await seeHeading(page, 'Opisz problem');
      await shop.settle();
      await page.reload();
      // The reload is expected to end on the home page. Waiting for it keeps the next opening of
      // the landing page from racing with the app's own start.
      await page.locator('.home').waitFor();
      await shop.open(LANDING);
      await seeHeading(page, 'Niedokończona reklamacja');
    },
  },
  stop('description-with-statement', (page, shop) =>
    describe(page, shop, 'Serwis stwierdził, że produktu nie da się naprawić'),
  ),
  stop('description-of-a-code', async (page, shop) => {
    // For this order the same reason leads to a heading with other words than 'Opisz problem', so
    // the steps of describe are repeated here with their own wait.
    await seeReasons(page, shop, 'e-code');
    await giveReason(page, NOT_WORKING);
    await seeHeading(page, 'Na czym polega problem');
  }),
  stop(
    'late-order',
    async (page, shop) => {
      // The key 'sellers' also occurs in 'areas-of-a-seller', but here it is looked up in
      // COMPANY_ORDERS, which goes with the other customer set below. The question about the
      // product comes at once, without the choice of area.
      await beginComplaintOf(page, shop, 'sellers', COMPANY_ORDERS);
      await seeHeading(page, 'Który produkt?');
    },
    { customer: 'spolka@example.test' },
  ),
  stop(
    'late-order-empty',
    async (page, shop) => {
      await beginComplaintOf(page, shop, 'sellers', COMPANY_ORDERS);
      await page.getByText('Dodaj zdjęcia lub dokumenty').tap();
      await tapButton(page, 'Wyślij');
      // Either message will do. Both may be present, and waiting on a locator that matches several
      // elements throws in Playwright, hence first().
      await page.getByText('Wpisz przynajmniej').or(page.getByText('Uzupełnij')).first().waitFor();
    },
    { customer: 'spolka@example.test' },
  ),
  stop('late-order-sent-back', async (page, shop) => {
    // This order ends at a page about complaining to the seller, so neither areas nor products are
    // awaited.
    await beginComplaintOf(page, shop, 'sellers-late');
    await seeHeading(page, 'Reklamacja u sprzedawcy');
  }),
];
