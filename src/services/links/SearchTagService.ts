import type { BaseComponent } from '@/framework/components';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { ViewStackController } from '@/framework/navigation/ViewStackController';
import { ViewName } from '@/services/navigation/viewNames';
import type { ResolvedPage, ResolvedRoute } from './records';

interface SearchTag {
  resolvedRoute: ResolvedRoute;
  resolvedPage?: ResolvedPage;
  /** The listing opens on top of the screen that it is in. */
  component: BaseComponent;
}

/** Pages of the web shop that stand for a search, such as `/szukaj-pralki-bosch`: here the listing of that search. */
export class SearchTagService {
  @inject(Korvo.ViewStackController) readonly gViewStackController!: ViewStackController;

  async resolveSearchTag({ resolvedRoute, resolvedPage, component }: SearchTag): Promise<void> {
    const searchQuery = String(resolvedPage?.params.keyword || phraseOf(resolvedRoute));
    await this.gViewStackController
      .getFor(component)
      .push(ViewName.PRODUCT_LIST, { searchQuery, category: { url: '' } });
  }
}

function phraseOf({ route }: ResolvedRoute): string {
  return (route ?? '')
    .replace(/^\/?szukaj-/, '')
    .replaceAll('-', ' ')
    .trim();
}
