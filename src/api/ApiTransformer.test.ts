import { beforeEach, describe, expect, it } from 'vitest';
import { Korvo } from '@/framework/identifiers';
import { Container, InjectMethod } from '@/framework/ioc';
import { ApiTransformer } from './ApiTransformer';
import { OndrelGQLScopes as Scope } from './responseScopes';

let isEnabled: boolean;
let transformer: ApiTransformer;

beforeEach(() => {
  isEnabled = true;
  const container = new Container();
  container.bindMock(Korvo.AppService, { getConfig: () => ({ apiTransformer: { isEnabled } }) as never });
  transformer = container.resolve(ApiTransformer, InjectMethod.STATIC);
});

const attribute = (original_name: string) => ({ original_name, values: [original_name] });

const offer = () => ({
  id: 1,
  price_gross: 19900,
  stock_shipment: 2,
  stock_shop: 5,
  availability: { name: 'Dostępny od ręki', type: 'available', icon: 'x' },
  switches: { marketplace: true, other: true },
  gallery: ['1.svg', '2.svg', '3.svg'],
  system_attributes: [attribute('erp_id'), attribute('vat')],
  specification: [
    { id: 7, name: 'Stan', attributes: [attribute('stan produktu'), attribute('waga')] },
    { id: 8, name: 'Wymiary', attributes: [attribute('waga')] },
  ],
  variants: [{ label: 'Kolor', offers: { czarny: { id: 2, name: 'Telefon czarny' } } }, { label: 'Pamięć' }],
  _embedded: { promoPrice: { club_price: 1 }, relations: [] },
});

describe('offers', () => {
  it.each<[string, string[], object]>([
    ['only the named fields', ['id'], { id: 1 }],
    ['nothing in a scope without fields', [], {}],
    [
      'an object whole without named members, else these alone',
      ['availability', 'switches', 'switches.marketplace'],
      { availability: offer().availability, switches: { marketplace: true } },
    ],
    ['the named resources', ['_embedded', '_embedded.promoPrice'], { _embedded: { promoPrice: { club_price: 1 } } }],
    ['no resource when none is named', ['_embedded'], { _embedded: {} }],
    ['the first pictures', ['gallery', 'gallery:2'], { gallery: ['1.svg', '2.svg'] }],
    ['no picture for the number 0', ['gallery', 'gallery:0'], { gallery: [] }],
    ['the named attributes', ['system_attributes', 'system_attributes.vat'], { system_attributes: [attribute('vat')] }],
    [
      'the sections that hold a named attribute',
      ['specification', 'specification.stan produktu'],
      { specification: [{ name: 'Stan', attributes: [attribute('stan produktu')] }] },
    ],
    ['no stock, but whether two can be bought', ['stock_shipment', 'test_add_to_cart'], { test_add_to_cart: true }],
  ])('keep %s', (_what, fields, expected) => {
    transformer.use({ OFFER_SIMPLE: fields });
    expect(transformer.truncateOffer(offer(), Scope.OFFER_SIMPLE)).toEqual(expected);
  });

  it('have their variants trimmed by the scope of variants', () => {
    transformer.use({ OFFER_SIMPLE: ['variants'], OFFER_VARIANT: ['id'] });
    expect(transformer.truncateOffer(offer(), Scope.OFFER_SIMPLE)).toEqual({
      variants: [{ label: 'Kolor', offers: { czarny: { id: 2 } } }, { label: 'Pamięć' }],
    });
  });

  it('stay whole with "all" and with the transformer switched off', () => {
    transformer.use({ OFFER_SIMPLE: ['all'], OFFER_LIST: ['id'] });
    expect(transformer.truncateOffer(offer(), Scope.OFFER_SIMPLE)).toEqual(offer());
    isEnabled = false;
    expect(transformer.truncateOffers([offer()], Scope.OFFER_LIST)).toEqual([offer()]);
  });

  it('are an empty list when the answer is none', () => {
    expect(transformer.truncateOffers({ message: 'no offers' } as never, Scope.OFFER_LIST)).toEqual([]);
  });
});

it('trims orders down to the offers of their lines and services', () => {
  const embedded = { _embedded: { offer: { id: 1, name: 'Pralka' } } };
  const order = () => ({
    number: '1',
    secret: 'x',
    account_address: { city: 'Łódź', street: 'Piotrkowska' },
    items: {
      elements: [{ id: 5, quantity: 1, order_item: { price: 1, ...embedded }, sub_items: [{ id: 6, ...embedded }] }],
    },
  });
  expect(transformer.truncateOrders([order()], Scope.ORDER)).toEqual([order()]);

  transformer.use({
    ORDER: ['number', 'items', 'account_address', 'account_address.city'],
    ORDER_ITEM: ['order_item', 'sub_items'],
    ORDER_SUB_ITEM: ['_embedded'],
    ORDER_OFFER: ['id'],
  });
  const trimmed = { _embedded: { offer: { id: 1 } } };
  expect(transformer.truncateOrder(order(), Scope.ORDER)).toEqual({
    number: '1',
    account_address: { city: 'Łódź' },
    items: { elements: [{ order_item: { price: 1, ...trimmed }, sub_items: [trimmed] }] },
  });
});

it('trims other records also when it is switched off', () => {
  isEnabled = false;
  transformer.use({
    MENU: ['name', 'children'],
    MENU_CHILDREN: ['id', 'children'],
    FILTER: ['id', 'filter_value'],
    FILTER_VALUE: ['id'],
    CMS_SIMPLE: ['all'],
    CATEGORY_ITEMS: ['children'],
    CATEGORY_ITEMS_CHILDREN: ['id', 'has_children'],
  });
  const leaf = { id: 3, name: 'Pralki', children: [] };
  const menu = () => ({ id: 1, name: 'AGD', children: [{ id: 2, name: 'Duże', children: [{ ...leaf }] }] });

  expect(transformer.truncateMenu(menu(), Scope.MENU, Scope.MENU_CHILDREN)).toEqual({
    name: 'AGD',
    children: [{ id: 2, children: [{ id: 3, children: [] }] }],
  });
  expect(transformer.truncateCategory(menu(), Scope.CATEGORY_ITEMS, Scope.CATEGORY_ITEMS_CHILDREN)).toEqual({
    children: [{ id: 2, has_children: true }],
  });
  const filters = [{ id: 1, name: 'Kolor', filter_value: [{ id: 2, name: 'czarny' }] }, { id: 3 }];
  expect(transformer.truncateFilters(filters, Scope.FILTER, Scope.FILTER_VALUE)).toEqual([
    { id: 1, filter_value: [{ id: 2 }] },
    { id: 3 },
  ]);
  expect(transformer.trancuteCMSItems([{ id: 1, all: 2 }, null], Scope.CMS_SIMPLE)).toEqual([{ all: 2 }, null]);
});
