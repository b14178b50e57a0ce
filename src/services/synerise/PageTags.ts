import { ViewName } from '@/services/navigation/viewNames';

const LISTS: string[] = [ViewName.PRODUCT_LIST, ViewName.MARKETPLACE_PRODUCT_LIST];
const PRODUCT = [ViewName.PRODUCT_SHOW];

/** Each tag with the screens that have it; null for all. */
const TAGS: Record<string, string[] | null> = {
  'og:url': null,
  'product:categoryPage': LISTS,
  'og:type': null,
  'product:retailer_part_no': PRODUCT,
  'product:brand': PRODUCT,
  'product:skuskoszyk': [ViewName.CART],
  'product:skusPage': LISTS,
  'og:image': null,
  'og:image:secure_url': null,
  'og:title': null,
  'og:site_name': null,
  'product:availability': PRODUCT,
  'product:price:amount': PRODUCT,
  'product:original_price:amount': PRODUCT,
  'product:category': [...PRODUCT, ...LISTS],
};
const KEPT_AT_LOGOUT = ['product:skuskoszyk', 'og:site_name'];

/** The meta tags from which the tracking script reads what the screen in front shows. */
export class PageTags {
  private readonly fElements = new Map<string, HTMLMetaElement>();

  /** A tag without a value is emptied: it must not go on describing the screen before. */
  show(viewName: string, values: Record<string, unknown>): void {
    for (const [property, screens] of Object.entries(TAGS)) {
      const element = this.elementOf(property);
      element.content = String(values[property] ?? '');
      if (screens && !screens.includes(viewName)) element.remove();
      else if (!element.isConnected) document.head.append(element);
    }
  }

  empty(): void {
    for (const [property, element] of this.fElements) if (!KEPT_AT_LOGOUT.includes(property)) element.content = '';
  }

  private elementOf(property: string): HTMLMetaElement {
    const element = this.fElements.get(property) ?? document.createElement('meta');
    element.setAttribute('property', property);
    this.fElements.set(property, element);
    return element;
  }
}
