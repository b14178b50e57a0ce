/*
 * Builds the filters of a product listing and shapes their counted values into an answer. facetsOf
 * joins the facets of attributes with the shop's own; each facet maps an offer to numeric value
 * ids with valuesOf and an id back to its text with label. filterGroup takes the counts by id,
 * labels and sorts them, and nests values under their groups. Offers have to go through valuesOf
 * before label is called on the same facet, because the availability facet learns its texts there.
 */
import { colours } from '../../draw/colours';
import { ATTRIBUTE_HINTS, FILTER_SETTINGS, VALUE_GROUPS } from '../../seed/attributeNotes';
import type { Attribute, Offer, Product, World } from '../../world';
import { bestInstalment, isFinanced } from '../payment/instalments';
import { ratingOf } from './opinions';
import { grossPriceOf } from './price';
import { availabilityOf } from './stock';
import { slug } from '../text';
import type { Viewer } from '../customers/viewer';

/** One filter of a listing: what it can choose and which of it an offer has. */
export interface Facet {
  /** The attribute's id; the platform's own filters have a code instead. */
  key: string;
  code: string;
  name: string;
  display: 'TEXT' | 'IMAGE' | 'IMAGE_AND_COLOR';
  /**
   * Empty when the offer has nothing to filter by here; several ids when it belongs under more
   * than one value.
   */
  valuesOf(offer: Offer): number[];
  /**
   * A group is the id of another value of the same facet, under which filterGroup nests this one.
   * Lower orders come first.
   */
  label(value: number): { name: string; order: number; image?: string; color?: string; group?: number };
}

export interface FilterValue {
  id: string;
  code: string;
  name: string;
  order: number;
  image: string | null;
  color: string | null;
  product_count: number;
  hint: string | null;
  is_group: boolean;
  filter_children_ids: string[];
  slug: string;
  delta_url: string | null;
  filter_value: FilterValue[];
}

/** The filters of a category, and those of the attributes that were chosen elsewhere. */
export function facetsOf(world: World, categoryId: number | undefined, chosen: string[], viewer: Viewer): Facet[] {
  // Without a category, or with one that names no filters, the listing falls back on these two
  // attributes.
  const codes = world.categories[categoryId ?? 0]?.filters ?? ['producent', 'kolor'];
  const attributes = codes.map((code) => world.attributes[code]!);
  for (const attribute of Object.values(world.attributes)) {
    // Keeps a chosen filter visible where the category doesn't list it. It goes after the
    // category's own attributes, and the includes test prevents a second copy.
    if (chosen.includes(String(attribute.id)) && !attributes.includes(attribute)) attributes.push(attribute);
  }
  return [...attributes.map((attribute) => attributeFacet(world, attribute)), ...shopFacets(world, viewer)];
}

/** A facet with its counted values, in the form of the platform's filter answers. */
export function filterGroup(facet: Facet, counts: Map<number, number>, order: number) {
  const { key, code, name, display } = facet;
  // Attributes have their numeric id as key, so key and code are equal only for the shop's own
  // facets, which have no number to give as id.
  const isOwn = key === code;
  const values = [...counts].map(([id, count]): FilterValue => {
    const { name: valueName, order: valueOrder, image = null, color = null } = facet.label(id);
    return {
      id: String(id),
      code: valueName,
      name: valueName,
      order: valueOrder,
      image,
      color,
      product_count: count,
      hint: null,
      is_group: false,
      filter_children_ids: [],
      slug: slug(valueName),
      delta_url: null,
      filter_value: [],
    };
  });
  // Sorted before the nesting below, so that the children are pushed into their group in this
  // order too. Equal orders fall back on the name by Polish rules.
  values.sort((a, b) => a.order - b.order || a.name.localeCompare(b.name, 'pl'));
  // A value without a group looks for the id "undefined" and finds nothing, so it stays at the top
  // level. So does a value whose group isn't among the counted ones.
  const groupOf = ({ id }: FilterValue) => values.find((other) => other.id === String(facet.label(Number(id)).group));
  for (const value of values) {
    const group = groupOf(value);
    if (!group) continue;
    group.is_group = true;
    group.filter_children_ids.push(value.id);
    group.filter_value.push(value);
  }
  // The settings for a code are spread last and override any default here. With order counted from
  // 0, the first four facets are quick filters unless their settings differ.
  return {
    id: isOwn ? 0 : Number(key),
    type: isOwn ? 'custom' : 'product_attribute',
    code,
    name,
    slug: slug(name),
    group: '',
    hint_icon: null,
    description: ATTRIBUTE_HINTS[code] ?? null,
    order,
    position: 'LEFT',
    slug_order: order,
    filter_const: false,
    filter_value: values.filter((value) => !groupOf(value)),
    value_count_on_front: 6,
    show_product_count: true,
    quick_filter: order < 4,
    hidden: false,
    optional: false,
    value_display_type: display,
    displaying_filter_as_type: 'CHECKBOX',
    ...FILTER_SETTINGS[code],
  };
}

function attributeFacet(world: World, { id, code, name, values }: Attribute): Facet {
  const texts = textsById(values);
  const groups = VALUE_GROUPS[code];
  // Groups count from 1, far below the ids of values, and filter like these.
  const groupIdOf = (text: string) => groups && groups.indexOf(text) + 1;
  return {
    key: String(id),
    code,
    name,
    display: code === 'kolor' ? 'IMAGE_AND_COLOR' : code === 'klasa_energetyczna' ? 'IMAGE' : 'TEXT',
    valuesOf: ({ product_id }) => {
      const product: Product = world.products[product_id]!;
      const own = product.attributes[code] ?? [];
      // Each text brings its group's id along, so that groups are counted and matched like plain
      // values. A text with id 812 in the third group yields 812 and 3.
      return groups ? own.flatMap((text) => [values[text]!, groupIdOf(text)!]) : own.map((text) => values[text]!);
    },
    label(value) {
      // An id with no text of its own must be a group, which holds only while group ids and value
      // ids don't overlap. Subtracting 1 undoes the shift in groupIdOf, and the id as order keeps
      // groups in the order of their names.
      if (groups && !texts.has(value)) return { name: groups.names[value - 1]!, order: value };
      const text = texts.get(value)!;
      return {
        group: groupIdOf(text),
        name: text,
        order: sizeOf(text),
        color: code === 'kolor' ? Object.values(colours).find((colour) => colour.name === text)?.hex : undefined,
        image: code === 'klasa_energetyczna' ? `ikony_class_new/${slug(text.replaceAll('+', ' plus'))}.svg` : undefined,
      };
    },
  };
}

/** "512 GB" comes before "1 TB", and "A+++" before "A+". */
function sizeOf(text: string): number {
  // Takes the leading number, with a comma read as the decimal point: "1,5 TB" gives 1500 and "512
  // GB" gives 512. Only terabytes are converted; other units count by their bare number.
  const number = Number.parseFloat(text.replace(',', '.')) * (text.endsWith(' TB') ? 1000 : 1);
  // Text without a leading number counts its pluses downwards: "A+++" splits into 4 parts and
  // gives -4, "A+" gives -2. Plain words all give -1 and are left to the sorting by name.
  return Number.isNaN(number) ? -text.split('+').length : number;
}

/**
 * Keyed by the values object itself, so each attribute is inverted once. A text added to the same
 * object later wouldn't be found.
 */
const valueTexts = new WeakMap<Attribute['values'], Map<number, string>>();

function textsById(values: Attribute['values']): Map<number, string> {
  let texts = valueTexts.get(values);
  if (!texts) valueTexts.set(values, (texts = new Map(Object.entries(values).map(([text, id]) => [id, text]))));
  return texts;
}

/**
 * The place of a name is its value id, and the empty first entry keeps 0 unused. Id 4, for gifts,
 * lies past the end and gets its name from the fallback in label.
 */
const PROMOTIONS = ['', 'Przecenione', 'Taniej z kodem', 'Taniej z Plusem'];

/** What the platform filters by beside the attributes. */
function shopFacets(world: World, viewer: Viewer): Facet[] {
  const { now } = viewer;
  // Filled by valuesOf and read by label; each call of shopFacets starts with an empty one.
  const availabilities = new Map<number, string>();
  return [
    {
      key: 'availability_name',
      code: 'availability_name',
      name: 'Dostępność',
      display: 'TEXT',
      valuesOf(offer) {
        const { id, display } = availabilityOf(world, offer, now);
        availabilities.set(id, display);
        return [id];
      },
      label: (id) => ({ name: availabilities.get(id)!, order: id }),
    },
    {
      key: 'promotions',
      code: 'promotions',
      name: 'Promocje',
      display: 'TEXT',
      valuesOf(offer) {
        const kinds = offer.promotions
          .map((id) => world.promotions[id]!)
          .filter(({ start, end }) => start <= now && now < end)
          .map(({ kind }) => ({ code: 2, plus: 3, gift: 4 })[kind]);
        // The set keeps an offer with two code promotions from having the value 2 twice. A regular
        // price beside the current one adds 1, for reduced goods.
        return [...new Set(grossPriceOf(world, offer, now).regular ? [1, ...kinds] : kinds)];
      },
      label: (id) => ({ name: PROMOTIONS[id] ?? 'Z prezentem', order: id }),
    },
    {
      key: 'instalments',
      code: 'instalments',
      name: 'Raty',
      display: 'TEXT',
      valuesOf(offer) {
        const isOffered = isFinanced(offer, world.products[offer.product_id]);
        // Only a best plan with zero interest at the current price counts; when no plan is found
        // the comparison is false and the offer has no value here.
        return isOffered && bestInstalment(grossPriceOf(world, offer, now).gross)?.plan.interest === 0 ? [1] : [];
      },
      label: () => ({ name: 'Raty 0%', order: 1 }),
    },
    {
      key: 'OPINIONS_AVG_STARS',
      code: 'OPINIONS_AVG_STARS',
      name: 'Ocena klientów',
      display: 'TEXT',
      // Whoever asks for four stars is content with five.
      valuesOf(offer) {
        const { average } = ratingOf(world, world.products[offer.product_id]!.erp_id);
        // An average of 4.3 gives 3 and 4, so the offer is counted under both thresholds.
        return [3, 4, 5].filter((stars) => average >= stars);
      },
      // The negative order puts the highest rating first.
      label: (id) => ({ name: id === 5 ? '5' : `${id} i więcej`, order: -id }),
    },
    {
      key: 'marketplace_sellers',
      code: 'marketplace_sellers',
      name: 'Sprzedawca',
      display: 'TEXT',
      // Facet values are numbers while seller ids are strings. The label finds the seller again
      // because a numeric key is turned back into the same string, and the retailer, "0", sorts
      // first.
      valuesOf: (offer) => [Number(offer.seller)],
      label: (id) => ({ name: world.sellers[id]!.name, order: id }),
    },
  ];
}
