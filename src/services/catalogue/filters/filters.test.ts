import { describe, expect, it } from 'vitest';
import type { ListingFilter, ListingFilterValue } from '@/services/product/queries/listingRecords';
import {
  addFilter,
  chosenValuesOf,
  excludeChildFromParentGroup,
  type FilterSelection,
  removeFilter,
  tickOf,
  withTick,
} from './filterSelection';
import { FiltersStrategy } from './FiltersStrategy';

const value = (id: string, ...nested: ListingFilterValue[]) =>
  ({ id, slug: `v${id}`, filter_value: nested }) as ListingFilterValue;
const [a, b, plain] = [value('1'), value('2'), value('3')];
const group = value('10', a, b);
const size = { id: 12, code: 'size', slug: 'size', slug_order: 2, filter_value: [group, plain] } as ListingFilter;
const own = (code: string) => ({ id: 0, code, slug: code, slug_order: 1, filter_value: [plain] }) as ListingFilter;
const idsOf = (selection: FilterSelection) => selection.flatMap(({ values }) => values.map(({ id }) => id));

describe('ticks', () => {
  it('take a group with its values, and leave it partly ticked when one of them goes', () => {
    const whole = withTick([], size, group, true);
    expect(idsOf(whole)).toEqual(['10', '1', '2']);
    expect(idsOf(excludeChildFromParentGroup(whole))).toEqual(['10']);
    const part = withTick(whole, size, a, false);
    expect([tickOf(part, size, group), chosenValuesOf(part, size)]).toEqual(['mixed', [b]]);
    expect(chosenValuesOf(withTick(part, size, a, true), size)).toEqual([group]);
    expect(withTick(whole, size, group, false)).toEqual([]);
  });

  it("keep the platform's own filters apart, which share an identifier", () => {
    const both = addFilter(addFilter([], own('promotions'), plain), own('instalments'), plain);
    expect(removeFilter(both, own('promotions'), plain)).toMatchObject([{ parent: { code: 'instalments' } }]);
  });
});

describe('the forms of filters', () => {
  const filters = { parentSeparator: '_', childSeparator: '.', customFiltersWhiteList: ['promotions'] };
  const strategy = Object.assign(new FiltersStrategy(), {
    gAppService: { getConfig: () => ({ filters }) },
    gTranslationService: { translate: () => 'cena' },
  });

  it('finds what an answer calls chosen, also nested or by a code, and skips what it does not offer', () => {
    const chosen = [
      ['12', '2', '99'],
      ['promotions', '3'],
      ['77', '1'],
    ].map(([id, ...values]) => ({ filter_group_id: id, filter_value_id: values }));
    expect(strategy.decode(chosen, [size, own('promotions')])).toMatchObject([{ values: [b] }, { values: [plain] }]);
    expect(strategy.decode(null as never, [size])).toEqual([]);
  });

  it('writes an address with the constant filter first and the price last', () => {
    const selection = [
      { parent: own('sale'), values: [plain] },
      { parent: { ...size, filter_const: true }, values: [a, b] },
    ];
    expect(strategy.createEncodedUrl(strategy.encode(selection, { min: 3000, max: 1000 }))).toBe(
      'v1.v2/sale_v3/cena_1000.3000',
    );
  });

  it("lays a caller's filters over those of the address", () => {
    const entry = (id: number, valueId: number) => ({ product_attribute_id: id, product_attribute_value_id: valueId });
    const source = {
      filters: { constantFilter: [entry(12, 7)], variableFilters: [entry(12, 8), entry(30, 9)] },
      decodeCustomFilters: { parameters: { 30: [1], _id: ['5'] } },
    };
    expect(strategy.decodeRouterFilters(source).parameters).toEqual({ 12: [7, 8], 30: [1], _id: ['5'] });
  });
});
