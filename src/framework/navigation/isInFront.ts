import type { BaseComponent } from '@/framework/components/BaseComponent';

const HIDDEN_PAGE = '.ion-page-hidden, [hidden]';

/** A component on a covered page or in another tab exists, but the customer sees another one. */
export function isInFront(component: Partial<BaseComponent>): boolean {
  const node = component.$host?.$el as Node | undefined;
  const element = node instanceof Element ? node : node?.parentElement;
  return !element?.closest(HIDDEN_PAGE);
}
