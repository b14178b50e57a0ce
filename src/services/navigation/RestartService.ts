import { BUILD } from '@/framework/app/build';
import { ChunkFailedEvent } from '@/framework/app/events';
import { OnEvent } from '@/framework/events/OnEvent';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { ViewStackController } from '@/framework/navigation/ViewStackController';
import type { TranslationService } from '@/framework/translation/TranslationService';
import { isEqual } from '@/framework/utils/objects/isEqual';
import { safeJsonParse } from '@/framework/utils/text/safeJsonParse';
import { UI } from '@/services/ui/identifiers';
import type { SnackbarService } from '@/services/ui/SnackbarService';
import { RootViewTabChangedEvent } from './events';
import { Navigation } from './identifiers';
import type { MainTabsService } from './MainTabsService';
import { isPlacedOrderOpen } from './placedOrderViews';
import type { TabNames } from './tabs';

interface Place {
  tab: TabNames;
  pages: { name: string; params: Record<string, unknown> }[];
}

const PLACE = 'RestartService:place';
/** The builds that were left by a restart. */
const LEFT_BUILDS = 'RestartService:leftBuilds';

/**
 * Starts the application anew at the same place, for a browser that has an older version than the server. Where that
 * doesn't help, it says that a part of the application is missing.
 */
export class RestartService {
  @inject(Korvo.ViewStackController) readonly gViewStackController!: ViewStackController;
  @inject(Navigation.MainTabsService) readonly gMainTabsService!: MainTabsService;
  @inject(UI.SnackbarService) readonly gSnackbarService!: SnackbarService;
  @inject(Korvo.TranslationService) readonly gTranslationService!: TranslationService;

  /** It may fail before there is anything to show messages, which then shows this one. */
  @OnEvent(ChunkFailedEvent)
  onChunkFailed({ isGone }: ChunkFailedEvent): void {
    if (isGone && this.restart()) return;
    const text = isGone ? 'Layout.ChunkGone' : 'Layout.ChunkFailed';
    this.gSnackbarService.error({ message: this.gTranslationService.translate(text) });
  }

  /** As soon as there are tabs. */
  @OnEvent(RootViewTabChangedEvent)
  async returnToPlace(): Promise<void> {
    const place = safeJsonParse<Place>(sessionStorage.getItem(PLACE) ?? 'null');
    if (!place) return;
    sessionStorage.removeItem(PLACE);
    const { tab, pages } = place;
    if (pages.length > 1) await this.gMainTabsService.getViewStackForTab(tab)?.setPages(pages, { animated: false });
    await this.gMainTabsService.setActiveTab(tab);
  }

  /** False when a restart has led to the same version before, since another would, too; or in the way of a payment. */
  private restart(): boolean {
    if (isPlacedOrderOpen(this.gViewStackController)) return false;
    // The page's own storage (`index.html`) would forget the restart, which then never ended.
    if (!(sessionStorage instanceof Storage)) return false;
    const left = safeJsonParse<string[]>(sessionStorage.getItem(LEFT_BUILDS) ?? '[]') ?? [];
    if (left.includes(BUILD)) return false;
    sessionStorage.setItem(LEFT_BUILDS, JSON.stringify([...left, BUILD]));
    sessionStorage.setItem(PLACE, JSON.stringify(this.place));
    location.reload();
    return true;
  }

  /** Up to the first page that was opened with what can't be written down. */
  private get place(): Place | null {
    const { activeTab: tab } = this.gMainTabsService.state;
    const all = this.gMainTabsService.getViewStackForActiveTab()?.viewsParams ?? [];
    const end = all.findIndex((params) => !isEqual(safeJsonParse(JSON.stringify(params)), { ...params }));
    const pages = (end < 0 ? all : all.slice(0, end)).map(({ viewName, ...params }) => ({ name: viewName, params }));
    return tab && { tab, pages };
  }
}
