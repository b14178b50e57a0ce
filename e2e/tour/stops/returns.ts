import { openFiledReturn, openReturns, seeHeading, STALA } from '../../account/returnSteps';
import { seeDrawer } from '../../buying/checkoutSteps';
import type { Stop } from '../Stop';

const failing = (name: string, tab: Parameters<typeof openReturns>[1], path: string, title: string): Stop => ({
  name,
  customer: STALA,
  expectedErrors: [/500/],
  isAlone: true,
  async go(page, { sandbox }) {
    await sandbox.fault({ kind: 'status', path });
    await openReturns(page, tab);
    await seeHeading(page, title);
  },
});

export const returns: Stop[] = [
  {
    name: 'filed',
    customer: STALA,
    async go(page) {
      await openReturns(page);
      await seeHeading(page, 'Zakończone');
    },
  },
  {
    name: 'to-send',
    customer: STALA,
    async go(page) {
      await openReturns(page, 'Zgłoś zwrot');
      await page.getByRole('button', { name: 'Zwróć produkty' }).first().waitFor();
    },
  },
  {
    name: 'statuses',
    customer: STALA,
    async go(page) {
      await openReturns(page);
      await page
        .getByRole('button', { name: /: co oznacza\?/ })
        .first()
        .tap();
      await seeDrawer(page, 'Co oznaczają statusy zwrotu?');
      await page.getByRole('dialog').getByRole('button', { name: 'Przyjęty' }).tap();
    },
  },
  {
    name: 'none-filed',
    customer: 'anna@example.test',
    async go(page) {
      await openReturns(page);
      await seeHeading(page, 'Nie masz jeszcze zwrotów');
    },
  },
  {
    name: 'none-to-send',
    customer: 'anna@example.test',
    async go(page) {
      await openReturns(page, 'Zgłoś zwrot');
      await seeHeading(page, 'Nie ma czego zwrócić');
    },
  },
  failing('filed-failed', 'Zgłoszone', '/api/refund/list-detailed*', 'Nie udało się wczytać zwrotów'),
  failing('to-send-failed', 'Zgłoś zwrot', '/api/refund/first-step-view*', 'Nie udało się wczytać zamówień'),
  { name: 'details', customer: STALA, go: (page) => openFiledReturn(page, 'Przyjęty') },
  { name: 'sellers-details', customer: STALA, go: (page) => openFiledReturn(page, /Sprzedawca: (?!Quendrix)/) },
];
