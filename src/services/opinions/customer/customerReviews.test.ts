import { describe, expect, it } from 'vitest';
import { nextTick } from 'vue';
import { pastOrder } from '../../../../sandbox/model/orders/past';
import { startShop } from '@/Apps/TKZ0026M01/start/testing/startShop';
import { CustomerLeftEvent } from '@/services/customer/events';
import { Opinions } from '../identifiers';

const STALA = 'stala@example.test';
const WAITING = '/api/product-opinions/customers/without-opinions*';

async function shopOf() {
  const shop = await startShop({ chunks: ['Opinions'], customer: STALA });
  const reviews = shop.container.get(Opinions.CustomerReviewsService);
  const mass = shop.container.get(Opinions.MassOpinionsService);
  await expect.poll(() => mass.state.commonFields.author_email).toBe(STALA);
  return { ...shop, reviews, mass };
}

it('scrolls through what waits for a review, whatever the orders ask meanwhile, and past a page that fails', async () => {
  const { reviews, requests, sandbox } = await shopOf();
  await reviews.loadReviewsToAddV2();
  const { count, pages, products } = reviews.state.reviewsToAdd!;
  expect([products.length, products.every(({ offer }) => offer?.name)]).toEqual([5, true]);

  sandbox.fault({ kind: 'status', path: WAITING, times: 1 });
  await reviews.setReviewsToAddPage(2, true, false);
  expect([reviews.state.reviewsToAdd!.products.length, reviews.state.isError]).toEqual([5, true]);

  const order = Object.values(sandbox.world.orders).find(
    ({ customer, lines }) => customer === 5007 && lines.length > 2,
  )!;
  await reviews.loadReviewsOfOrders([order.number]);
  expect(reviews.state.productsOfOrders).toHaveLength(3);
  await reviews.loadReviewsOfOrders([pastOrder(sandbox.world, 5007, 'washer').number], true);
  expect(reviews.state.productsOfOrders).toHaveLength(4);
  for (let page = 2; page <= pages; page += 1) await reviews.setReviewsToAddPage(page, true, false);
  expect([reviews.state.reviewsToAdd!.products.length, reviews.isLastPage]).toEqual([count, true]);
  // Whoever has scrolled keeps their place.
  const sent = requests.length;
  expect([await reviews.renewReviewsToAdd(), requests.length]).toEqual([true, sent]);
});

describe('several products in one form', () => {
  async function rate() {
    const shop = await shopOf();
    const { mass, reviews } = shop;
    await reviews.loadReviewsToAddV2();
    const ids = reviews.state.reviewsToAdd!.products.slice(0, 2).map(({ product_id }) => product_id);
    const drawer = shop.container.get(Opinions.AddOpinionsDrawerService);
    drawer.setProductIds(ids);
    drawer.show();
    await expect.poll(() => mass.state.loadedProducts.length).toBe(2);
    const forms = mass.state.loadedProducts.map(({ offer }) => mass.getServiceById(offer.id));
    for (const form of forms) {
      const ratings = Object.fromEntries(form.features.map(({ id }) => [id, 5]));
      form.updateFormValues({ title: 'Polecam', content: 'Działa jak trzeba.', ratings });
    }
    forms[0].toggleConsent({ id: 21 });
    const written = () =>
      Object.values(shop.sandbox.world.opinions).filter(({ content }) => content === 'Działa jak trzeba.');
    return { ...shop, drawer, forms, ids, written };
  }

  it('keeps what was refused, with the reason at its field, and takes the rest', async () => {
    const { drawer, forms, ids, mass, written } = await rate();
    forms[1].updateFormValues({ title: 'cenzura' });
    await mass.submit();
    expect(mass.state).toMatchObject({ succeededProductIds: [ids[0]], failedProductIds: [ids[1]], isError: true });
    expect(Object.keys(mass.state.errorMessages)).toEqual([`title_${ids[1]}`]);

    forms[1].updateFormValues({ title: 'Polecam' });
    await mass.submit();
    expect(mass.state).toMatchObject({ isAllOpinionsAdded: true, isRemainingOpinionsToAdd: true, loadedProducts: [] });
    expect(written()).toHaveLength(2);

    drawer.show();
    await expect.poll(() => mass.state.isAllOpinionsAdded).toBe(true);
  });

  it('keeps what was written when the form is closed, also while another order is rated, until it is sent', async () => {
    const { drawer, forms, ids, mass, reviews } = await rate();
    const open = async (productIds: number[]) => {
      drawer.hide();
      drawer.setProductIds(productIds);
      drawer.show();
      await expect.poll(() => mass.state.isLoadingData).toBe(false);
      return mass.state.loadedProducts.map(({ offer }) => mass.getServiceById(offer.id).state.form);
    };
    const [other] = await open([reviews.state.reviewsToAdd!.products[2].product_id]);
    expect(other.content).toBe('');
    expect(await open(ids)).toEqual(forms.map(({ state }) => state.form));
    expect(forms[0].state.form).toMatchObject({ content: 'Działa jak trzeba.', accepted_consents: { 21: true } });

    await mass.submit();
    await mass.loadObjectsDataForOffers({ productIds: ids });
    expect(mass.getServiceById(mass.state.loadedProducts[0].offer.id).state.form.content).toBe('');
  });

  it('brings what was written back after a restart, and keeps nothing that changes once the customer has left', async () => {
    const { container, ids, mass: former } = await rate();
    former.state.commonFields.author_nick = 'Basia';
    const stored = () => localStorage.getItem('Opinions:drafts') ?? '';
    await expect.poll(() => stored().split('"author_nick":"Basia"')).toHaveLength(3);
    container.dispose();

    const { mass, events } = await shopOf();
    await mass.loadObjectsDataForOffers({ productIds: ids });
    const forms = mass.state.loadedProducts.map(({ offer }) => mass.getServiceById(offer.id));
    expect(forms.map(({ state }) => state.form.content)).toEqual(['Działa jak trzeba.', 'Działa jak trzeba.']);
    expect(mass.state.commonFields.author_nick).toBe('Basia');
    await events.trigger(CustomerLeftEvent, { isSessionLost: false });
    forms[0].updateFormValues({ title: 'Za późno' });
    await nextTick();
    expect(stored()).not.toContain('Za późno');
  });

  it('sends one answer about the consents for all, also one that was withdrawn', async () => {
    const { forms, mass, written } = await rate();
    forms[1].toggleConsent({ id: 21 });
    forms[0].toggleConsent({ id: 21 });
    await mass.submit();
    expect(written()).toEqual([]);
  });

  it('says a refused signature at the one field for it', async () => {
    const { mass } = await rate();
    mass.state.commonFields.author_nick = 'x';
    await mass.submit();
    expect([Object.keys(mass.state.errorMessages), mass.state.isError]).toEqual([['author_nick'], false]);
  });
});
