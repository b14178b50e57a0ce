/*
 * Maps the name of a block to a builder that yields part of a GraphQL selection, for collection()
 * to assemble. Plain fields come from two tables, while the blocks for variants, relations and
 * outlets are built here because they may hold offers of their own. For those, control goes back
 * through innerOffer() into collection() with the list in use taken out.
 */
import { type GQLBlock, type GQLBlockBuilder, GQLCollectionGenerator } from '@/api/graphql/GQLCollectionGenerator';
import { type GQLSelection, select } from '@/api/graphql/selection';
import { inject } from '@/framework/ioc';
import type { FakeRouter } from '@/services/navigation/FakeRouter';
import { Navigation } from '@/services/navigation/identifiers';
import { ViewName } from '@/services/navigation/viewNames';
import { OFFER_FIELDS } from './offerFields';
import { PACKAGE_RELEASE_BLOCKS } from './packageReleaseBlocks';

export type ProductGQLField =
  | keyof typeof OFFER_FIELDS
  | keyof typeof PACKAGE_RELEASE_BLOCKS
  | 'VARIANTS'
  | 'VARIANTS_POS'
  | 'VELMAR_LIST_VARIANTS'
  | 'NESTED_VARIANTS'
  | 'RELATION'
  | 'OUTLET';
export type OfferBlocks = readonly GQLBlock<ProductGQLField>[];

/** What to ask of the offers within an offer. */
export interface NestedOfferBlocks {
  /**
   * Asked of the offer inside a variant. Its presence, even as an empty list, also adds
   * `sortValue` in several of the variant blocks.
   */
  VARIANT: OfferBlocks;
  /** Of related offers. */
  OFFERS: OfferBlocks;
  /** Asks for the attributes of relations by being there. */
  ATTRIBUTES: OfferBlocks;
  OUTLET: OfferBlocks;
}

type Builder = GQLBlockBuilder<NestedOfferBlocks>;

const GROUP = 'label displayMethod hideSingleValue';

/**
 * Each plain field ignores the nested blocks and hands its parameters to select(). The cast
 * restores the key names that Object.fromEntries() widens to string.
 */
const fieldBlocks = Object.fromEntries(
  Object.entries(OFFER_FIELDS).map(([name, text]): [string, Builder] => [
    name,
    (_nested, params) => select(text, params),
  ]),
) as Record<keyof typeof OFFER_FIELDS, Builder>;

/** Turns lists of blocks into what a query asks of each offer. */
export class ProductGQLCollectionGenerator extends GQLCollectionGenerator<ProductGQLField, NestedOfferBlocks> {
  @inject(Navigation.Router) readonly gRouter!: FakeRouter;

  /**
   * The Record type demands a builder for each ProductGQLField, so a new name without one fails to
   * compile.
   */
  protected readonly blockMap: Record<ProductGQLField, Builder> = {
    ...fieldBlocks,
    ...PACKAGE_RELEASE_BLOCKS,
    VARIANTS: (nested) => ({ variants: this.variants(nested) }),
    VARIANTS_POS: (nested, params) =>
      select(
        `variants() { ${GROUP} variantProductOffer { productId label ${nested.VARIANT ? 'sortValue' : ''} additionalInfo offer { name id } } }`,
        params,
      ),
    // The VARIANT blocks apply to the outer variants; the inner ones are asked for a label, a name
    // and an id.
    VELMAR_LIST_VARIANTS: (nested) =>
      this.variantGroups(`${GROUP} type`, nested, {
        ...select('variants { label variantProductOffer { label offer { name id } } }'),
        ...(nested.VARIANT && select('sortValue')),
      }),
    // Two levels: the inner groups are passed as `more` and land inside the outer
    // `variantProductOffer`. Both levels take the same nested blocks.
    NESTED_VARIANTS: (nested) => this.variantGroups(GROUP, nested, this.variantGroups(GROUP, nested)),
    RELATION: (nested, params) => ({ relation: [params, this.relation(nested)] }),
    OUTLET: (nested) => (nested.OUTLET ? { outlet: this.innerOffer('OUTLET', nested) } : select('')),
  };

  /** Only landing pages show more of a variant than its name. */
  private variants(nested: Partial<NestedOfferBlocks>): GQLSelection {
    const sortValue = nested.VARIANT ? 'sortValue' : '';
    // The route is read at each call, so the same blocks can give different queries on different
    // screens. Outside landing pages the VARIANT blocks only add `sortValue`.
    if (this.gRouter.currentRoute.name !== ViewName.LANDING_PAGE_INTERNAL) {
      return select(`
        ${GROUP} showUnitPrice showPriceDiff
        variantProductOffer { productId label ${sortValue} additionalInfo offer { name id } }`);
    }
    return {
      ...select(GROUP),
      variantProductOffer: {
        ...select('productId label'),
        offer: nested.VARIANT ? this.innerOffer('VARIANT', nested) : select('name id'),
        ...select(`${sortValue} priceDiff unitPrice { price unit currency displayLocationOfUnit } additionalInfo`),
      },
    };
  }

  /** `more` is asked of each variant beside its label and its offer. */
  private variantGroups(group: string, nested: Partial<NestedOfferBlocks>, more?: GQLSelection): GQLSelection {
    // Without VARIANT blocks this is undefined, and spreading it below adds nothing.
    const offer = nested.VARIANT && { offer: this.innerOffer('VARIANT', nested) };
    return { variants: { ...select(group), variantProductOffer: { ...select('label'), ...offer, ...more } } };
  }

  private relation(nested: Partial<NestedOfferBlocks>): GQLSelection {
    return {
      ...select('type zone'),
      ...(nested.OFFERS && { offers: this.innerOffer('OFFERS', nested) }),
      ...(nested.ATTRIBUTES && select('attributes { code value }')),
    };
  }

  /** The blocks of an inner offer can't ask for the same inner offers again: that would have no end. */
  private innerOffer(list: 'VARIANT' | 'OFFERS' | 'OUTLET', nested: Partial<NestedOfferBlocks>): GQLSelection {
    // Only the list in use is removed: a variant's offer may still hold related offers, but a
    // VARIANTS block within it finds no VARIANT list and stops at `name id`. With three lists to
    // remove, inner offers nest at most three deep.
    return this.collection(nested[list] ?? [], { ...nested, [list]: undefined });
  }
}
