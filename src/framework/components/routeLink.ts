import type { Directive, DirectiveBinding } from 'vue';

interface Router {
  /** Fails for a route that it doesn't know. */
  resolve(route: object): { href: string };
}

type Route = string | object | null | undefined;

/** Makes the element a link to the route, given as a path or a record. Without a route it stays as it is. */
export function routeLink(router: Router): Directive<HTMLElement, Route> {
  const link = (element: HTMLElement, { value }: DirectiveBinding<Route>) => {
    if (value === null || value === undefined) return;
    element.setAttribute('href', addressOf(router, value));
    element.classList.add('ui-link');
  };
  return { beforeMount: link, updated: link };
}

/** A link without an address lives by its click handler; an empty address would load the page again. */
function addressOf(router: Router, route: string | object): string {
  try {
    return router.resolve(typeof route === 'string' ? { path: route } : route).href || '#';
  } catch {
    return '#';
  }
}
