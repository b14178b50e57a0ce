import type { NavigationElement, NavigationOptions, PageEntry } from './ViewStackInstance';

type Page = Omit<PageEntry, 'element'>;

/** For tests: keeps pages as the toolkit's navigation element does, without showing them. */
export function createFakeNavigationElement(): NavigationElement {
  const element = document.createElement('div');
  const views: PageEntry[] = [];
  const change = async (work: () => void) => {
    element.dispatchEvent(new Event('ionNavWillChange'));
    work();
    element.dispatchEvent(new Event('ionNavDidChange'));
    return true;
  };
  const page = ({ component, params }: Page): PageEntry => {
    const pageElement = document.createElement('div');
    pageElement.innerHTML = '<h1></h1><button></button>';
    element.append(pageElement);
    return { component, params, element: pageElement };
  };
  return Object.assign(element, {
    views,
    push: (component: unknown, params: Page['params']) => change(() => views.push(page({ component, params }))),
    insertPages: (index: number, pages: { component: unknown; componentProps: Page['params'] }[]) =>
      change(() => views.splice(index, 0, ...pages.map((added) => page({ ...added, params: added.componentProps })))),
    setPages: (pages: { component: unknown; componentProps: Page['params'] }[]) =>
      change(() => views.splice(0, views.length, ...pages.map((set) => page({ ...set, params: set.componentProps })))),
    pop: () => change(() => views.pop()?.element?.remove()),
    popTo: (index: number) => change(() => views.splice(index + 1)),
    removeIndex: (index: number, count = 1, _options?: NavigationOptions) => change(() => views.splice(index, count)),
    canGoBack: async () => views.length > 1,
  }) as unknown as NavigationElement;
}
