import type { AppService } from '@/framework/app/AppService';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { TranslationService } from '@/framework/translation/TranslationService';
import type { ResolvedRoute, RouteFilter } from '@/services/links/records';
import type { ListingFilter } from '@/services/product/queries/listingRecords';
import type { ActiveFilter, FilterAnswer, ParsedFilters, PriceFilter } from '../records';
import { type FilterSelection, keyOfFilter } from './filterSelection';

export const FilterChildType = {
  BASE: 'base',
  PRICE: 'price',
  CUSTOM: 'custom',
  SEO_FRIENDLY_CUSTOM: 'seo_friendly_custom',
} as const;

/** One segment of a listing's address. */
export interface FilterSlugEntry {
  parent: string;
  child:
    | { type: typeof FilterChildType.BASE; data: string[] }
    | { type: typeof FilterChildType.PRICE; data: PriceFilter }
    | { type: typeof FilterChildType.CUSTOM | typeof FilterChildType.SEO_FRIENDLY_CUSTOM };
  isConstant?: boolean;
  isPrice?: boolean;
}

export interface RouteFiltersSource {
  filters?: ResolvedRoute['filters'] | null;
  price?: PriceFilter | null;
  /** Laid over those of the address. */
  decodeCustomFilters?: Partial<ParsedFilters>;
}

/** The forms that filters take: in an address, in a query, and as chosen values. */
export class FiltersStrategy {
  @inject(Korvo.AppService) readonly gAppService!: AppService;
  @inject(Korvo.TranslationService) readonly gTranslationService!: TranslationService;

  readonly name = 'FiltersBaseStrategy';

  get priceKeyTranslation(): string {
    return this.gTranslationService.translate('Product.Filters.Price.Key');
  }

  private get config() {
    return this.gAppService.getConfig().filters;
  }

  /** The segments of the selection's address: the constant ones first, the price last. */
  encode(selection: FilterSelection, price?: PriceFilter | null): FilterSlugEntry[] {
    const entries = [...selection]
      .sort((one, other) => one.parent.slug_order - other.parent.slug_order)
      .map(({ parent, values }): FilterSlugEntry => ({
        parent: parent.slug,
        child: { type: FilterChildType.BASE, data: values.map(({ slug }) => slug) },
        isConstant: parent.filter_const,
      }));
    if (price && (price.min > 0 || price.max > 0 || price.only_discounted)) {
      entries.push({
        parent: this.priceKeyTranslation,
        child: { type: FilterChildType.PRICE, data: inOrder(price) },
        isPrice: true,
      });
    }
    return entries.sort((one, other) => Number(!one.isConstant) - Number(!other.isConstant));
  }

  createEncodedUrl(entries: readonly FilterSlugEntry[]): string {
    const { parentSeparator, childSeparator } = this.config;
    const partsOf = ({ child }: FilterSlugEntry) => {
      if (child.type === FilterChildType.BASE) return child.data;
      if (child.type === FilterChildType.PRICE) return [child.data.min, child.data.max];
      throw new Error('Unsupported filter type');
    };
    return entries
      .filter(({ parent }) => parent)
      .map((entry) => (entry.isConstant ? '' : entry.parent + parentSeparator) + partsOf(entry).join(childSeparator))
      .join('/');
  }

  /** The values that an answer calls chosen; what it doesn't offer as well is left out. */
  decode(filtersActive: FilterAnswer['filters_active'], filters: readonly ListingFilter[] = []): ActiveFilter[] {
    const byCode: readonly string[] = this.config.customFiltersWhiteList ?? [];
    const groups = new Map(
      filters.map((filter) => [byCode.includes(filter.code) ? filter.code : String(filter.id), filter]),
    );
    // A query's answer has null where nothing is chosen.
    return (filtersActive ?? []).flatMap(({ filter_group_id: groupId, filter_value_id: ids }) => {
      const parent = groups.get(String(groupId));
      if (!parent || !Array.isArray(ids)) return [];
      const offered = [...parent.filter_value, ...parent.filter_value.flatMap((value) => value.filter_value ?? [])];
      const values = ids.flatMap((id) => offered.find((value) => String(value.id) === String(id)) ?? []);
      return values.length ? { parent, values } : [];
    });
  }

  createFiltersParams(selection: FilterSelection, price?: Partial<PriceFilter> | null): ParsedFilters {
    const entries = selection.map(
      ({ parent, values }) => [keyOfFilter(parent), values.map(({ id }) => String(id))] as const,
    );
    return { parameters: Object.fromEntries(entries), price: inOrder({ min: price?.min ?? 0, max: price?.max ?? 0 }) };
  }

  decodeRouterFilters({ filters, price, decodeCustomFilters: custom }: RouteFiltersSource): ParsedFilters {
    const parameters = { ...this.applyRouterFilters(this.mergeRouteFilters(filters)), ...custom?.parameters };
    return { parameters, price: custom?.price ?? price ?? { min: 0, max: 0 } };
  }

  mergeRouteFilters(filters: RouteFiltersSource['filters']): RouteFilter[] {
    return [filters?.constantFilter, filters?.variableFilters, filters?.variableFilter].flatMap((list) => list ?? []);
  }

  applyRouterFilters(list: readonly RouteFilter[]): ParsedFilters['parameters'] {
    const parameters: ParsedFilters['parameters'] = {};
    for (const { product_attribute_id: id, product_attribute_value_id: value } of list) {
      (parameters[id] ??= []).push(Number(value));
    }
    return parameters;
  }
}

/** Whoever types 3000 to 1000 means 1000 to 3000. */
function inOrder(price: PriceFilter): PriceFilter {
  return price.max > 0 && price.min > price.max ? { ...price, min: price.max, max: price.min } : price;
}
