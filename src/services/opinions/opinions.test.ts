import { describe, expect, it } from 'vitest';
import type { Sandbox } from '../../../sandbox';
import { startShop } from '@/Apps/TKZ0026M01/start/testing/startShop';
import { SessionLostEvent, SessionRefusedEvent } from '@/api/events';
import { Ondrel } from '@/api/identifiers';
import { UserLoggedOutEvent } from '@/services/customer/events';
import { Login } from '@/services/login/identifiers';
import { ProductGQL } from '@/services/product/identifiers';
import { ProductIdentifierType } from '@/services/product/offer/offerValues';
import { convertOpinionMarkup, escapeOpinion } from './convertOpinionMarkup';
import { Opinions } from './identifiers';
import { reviewedItemOf } from './offerOpinions';
import { ratingInStars } from './ratings';

const OPINIONS = '/_app/opinion/opinions';

async function open(
  productId: number,
  customer?: string,
  { isBroken = false, sandbox = undefined as Sandbox | undefined } = {},
) {
  const shop = await startShop({ chunks: ['Opinions', 'Login'], customer, sandbox });
  const [offer] = await shop.container
    .get(ProductGQL.ProductGQLRepository)
    .getProductOffersByProduct(
      ProductIdentifierType.PRODUCT_ID,
      [productId],
      ['BASE', 'ATTRIBUTES_SYSTEM', 'CATEGORIES', 'OPINIONS'],
    );
  const service = shop.container.get(Opinions.OpinionService);
  if (isBroken) shop.sandbox.fault({ kind: 'status', status: 500, path: `${OPINIONS}/object/*`, times: 1 });
  await service.startFor(offer);
  return { ...shop, offer: { ...offer }, service };
}

it.each([
  ['[b]mocny[/b] [x] [i]i[/i]', '<b>mocny</b> [x] <i>i</i>'],
  ['<img src=x onerror="a()"> & [u]', '&#60;img src=x onerror=&#34;a()&#34;&#62; &#38; <u>'],
  ['55&quot; &amp; tanio &lt;b&gt;', '55&quot; &amp; tanio &lt;b&gt;'],
])('shows %s as %s', (text, html) => {
  expect(convertOpinionMarkup(text)).toBe(html);
});

it('takes no signs of a title for markup', () => {
  expect(escapeOpinion('55&quot; [i] <b>tanio</b>')).toBe('55&quot; [i] &#60;b&#62;tanio&#60;/b&#62;');
});

it('shows a rating in full and half stars', () => {
  expect([0, 3.2, 3.3, 3.5, 3.6, 3.7, 5].map(ratingInStars)).toEqual([0, 3, 3.5, 3.5, 4, 4, 5]);
});

describe('the list', () => {
  it('pages through those of all variants, and asks again for a page that failed', async () => {
    const { sandbox, offer, service } = await open(9018);
    sandbox.fault({ kind: 'status', status: 500, path: `${OPINIONS}/*`, times: 1 });
    await service.loadNextPage(offer);
    expect([service.state.isLoadFailed, service.state.loadedOpinions.length]).toEqual([true, 10]);

    while (service.currentPage < service.totalPages) await service.loadNextPage(offer);
    const { loadedOpinions } = service.state;
    expect(loadedOpinions).toHaveLength(offer._embedded!.opinionsAvegares!.count);
    expect(reviewedItemOf(loadedOpinions[0], offer)).toBeNull();
    expect(loadedOpinions.some((opinion) => reviewedItemOf(opinion, offer)?.isVariant)).toBe(true);
  });

  it('drops the next page of an order that the customer has left', async () => {
    const { offer, service } = await open(9018);
    await Promise.all([service.loadNextPage(offer), service.loadFirstPage(offer, { sort: 'rating' })]);

    const ratings = service.state.loadedOpinions.map(({ average_rating }) => average_rating);
    expect(ratings).toEqual([...ratings].sort((a, b) => a - b).slice(0, 10));
  });

  it('still has opinions and their rating while a filter leaves none', async () => {
    const { offer, service } = await open(9019);
    const { average_rating } = service.ratedData!;
    await service.toggleConfirmedByPurchase(offer);
    expect([service.state.loadedOpinions.length, service.hasOpinions]).toEqual([0, true]);
    expect(service.ratedData).toMatchObject({ average_rating, opinions: { paginator: { total: 2 } } });
  });

  it('rates by those that a filter leaves', async () => {
    const { offer, service } = await open(9018);
    await service.toggleConfirmedByPurchase(offer);
    expect(service.ratedData!.opinions.paginator.total).toBe(service.confirmedByPurchaseCount);
  });
});

describe('a new opinion', () => {
  async function write() {
    const shop = await open(9018, 'anna@example.test');
    const ratings = Object.fromEntries(shop.service.features.map(({ id }) => [id, 4]));
    shop.service.updateFormValues({ title: 'Polecam', content: 'Działa od roku.', ratings });
    shop.service.toggleConsent({ id: 21 });
    const written = () =>
      Object.values(shop.sandbox.world.opinions).filter(({ content }) => content === 'Działa od roku.');
    return { ...shop, written };
  }

  it('is signed by the customer, and rates only the features of its product', async () => {
    const { offer, service, written } = await write();
    service.state.form.ratings[99] = 0;

    expect(await service.addOpinionForOffer(offer)).toBe(true);
    expect(written()).toMatchObject([{ nick: 'Anna', title: 'Polecam' }]);
  });

  it.each<[string, (shop: Awaited<ReturnType<typeof write>>) => unknown]>([
    ['without a category', ({ offer }) => (offer.categories = [])],
    ['with a feature unrated', ({ service }) => (service.state.form.ratings[1] = 0)],
    ['without a network', ({ sandbox }) => sandbox.fault({ kind: 'drop', path: OPINIONS })],
  ])('is not reported as sent %s, and its text stays', async (_name, spoil) => {
    const shop = await write();
    spoil(shop);

    expect(await shop.service.addOpinionForOffer(shop.offer)).toBe(false);
    expect([shop.written(), shop.service.state.form.content]).toEqual([[], 'Działa od roku.']);
  });

  it.each([
    ['lose-answer', true, 1],
    ['status', false, 0],
  ] as const)('after "%s" may have arrived: %s', async (kind, isOutcomeUnknown, count) => {
    const { offer, service, sandbox, written } = await write();
    sandbox.fault({ kind, status: 422, path: OPINIONS, times: 1 });
    expect(await service.addOpinionForOffer(offer)).toBe(false);
    expect([service.state.isOutcomeUnknown, written().length]).toEqual([isOutcomeUnknown, count]);
  });

  it('has the refusals at their fields', async () => {
    const { offer, service } = await write();
    service.updateFormValues({ title: ' a ', content: 'To cenzura!' });
    await service.addOpinionForOffer(offer);

    expect(service.errorMessages).toEqual({
      title: ['Wpisz od 3 do 255 znaków'],
      content: [expect.stringContaining('słowo')],
    });
  });

  it('can be rated and sent after a failed load, as it was typed', async () => {
    const { offer, service } = await open(9018, 'anna@example.test', { isBroken: true });
    service.updateFormValues({ title: 'Polecam', content: 'Działa od roku.' });
    expect([await service.addOpinionForOffer(offer), service.features]).toEqual([false, []]);

    await service.startFor(offer);
    service.toggleConsent({ id: 21 });
    service.updateFormValues({ ratings: Object.fromEntries(service.features.map(({ id }) => [id, 4])) });
    expect(service.state.form).toMatchObject({ title: 'Polecam', author_nick: 'Anna' });
    expect(await service.addOpinionForOffer(offer)).toBe(true);
  });

  it('goes with the customer who wrote it', async () => {
    const { events, service } = await write();
    await events.trigger(UserLoggedOutEvent);
    expect(service.state.form).toMatchObject({ content: '', author_nick: '', author_email: null });
  });

  it.each([undefined, 'anna@example.test'])(
    'waits for its product until it is sent, also over a restart (%s)',
    async (customer) => {
      const first = await open(9018, customer);
      const ratings = Object.fromEntries(first.service.features.map(({ id }) => [id, 4]));
      first.service.updateFormValues({ title: 'Polecam', ratings });
      await expect.poll(() => localStorage.getItem('Opinions:drafts')).toContain('Polecam');
      first.container.dispose();

      const { offer, service, sandbox, container } = await open(9018, customer, first);
      await expect.poll(() => service.state.form).toMatchObject({ title: 'Polecam', ratings });
      service.updateFormValues({ content: 'Działa od roku.' });
      service.toggleConsent({ id: 21 });
      if (!customer) return;
      expect(await service.addOpinionForOffer(offer)).toBe(true);
      container.dispose();
      expect((await open(9018, customer, { sandbox })).service.state.form.title).toBe('');
    },
  );

  it('is back after a lost session for whoever wrote it, and for nobody else', async () => {
    const { container, events, service } = await write();
    const logIn = async (email: string) => {
      container.get(Ondrel.OndrelRequestStorage).setAuthCredentials(null);
      await events.trigger(SessionRefusedEvent);
      await events.trigger(SessionLostEvent);
      await expect.poll(() => service.state.form.title).toBe('');
      const login = container.get(Login.LoginService);
      Object.assign(login.state.form, { email, password: 'Haslo123' });
      await login.login(true);
      await login.postLogin(false);
    };
    await logIn('anna@example.test');
    await expect.poll(() => service.state.form.title).toBe('Polecam');
    await logIn('firma@example.test');
    expect(service.state.form.title).toBe('');
    await logIn('anna@example.test');
    expect(service.state.form.title).toBe('');
  });

  it("can have the opinion app's own captcha", async () => {
    const { container } = await open(9011);
    const { id, blob } = await container.get(Opinions.CaptchaOpinionRepository).getCaptchaImage();
    expect([id.length, blob.type]).toEqual([5, 'image/svg+xml']);
  });
});
