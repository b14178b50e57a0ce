import type { BaseComponent } from '@/framework/components/BaseComponent';

/** Of a page that is sliding out. */
export const LEAVING_ATTRIBUTE = 'data-leaving';

const GONE_PAGE = `.ion-page-hidden, [hidden], [${LEAVING_ATTRIBUTE}]`;

/** A component on a covered page or in another tab exists, but the customer sees another one. */
export function isInFront(component: Partial<BaseComponent>): boolean {
  const node = component.$host?.$el as Node | undefined;
  const element = node instanceof Element ? node : node?.parentElement;
  if (element?.closest(GONE_PAGE)) return false;
  // A page is hidden only once the one that slides over it has come to rest.
  const above = element?.closest('ion-nav > *')?.nextElementSibling;
  return !above || above.hasAttribute(LEAVING_ATTRIBUTE);
}
