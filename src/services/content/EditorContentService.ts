import { h, resolveComponent } from 'vue';
import type { AppRunner } from '@/framework/app/AppRunner';
import type { AppService } from '@/framework/app/AppService';
import type { BaseComponent } from '@/framework/components';
import { injectLater, type Later } from '@/framework/app/injectLater';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import type { ViewStackController } from '@/framework/navigation/ViewStackController';
import { Links } from '@/services/links/identifiers';
import type { ResolvedRoute } from '@/services/links/records';
import type { LandingPageLinks } from '@/services/links/LandingPageLinks';
import type { OndrelPageResolverService } from '@/services/links/OndrelPageResolverService';
import type { RouteResolverService } from '@/services/links/RouteResolverService';
import type { RouterLinks } from '@/services/links/RouterLinks';
import type { SearchTagService } from '@/services/links/SearchTagService';
import { Menu } from '@/services/menu/identifiers';
import type { MenuRepository } from '@/services/menu/MenuRepository';
import { ViewName } from '@/services/navigation/viewNames';
import { Content } from './identifiers';
import type { LandingPageService } from './LandingPageService';
import { openWithSystem } from './openWithSystem';

const FORM_PLACES = '.e-form-placeholder[data-form-id][data-form-type]';
/** By its name, so that it loads with the first content that holds one. */
const ContentForm = (props: Record<string, unknown>) => h(resolveComponent('UIDynamicForm'), props);

/** Makes the links and the forms inside the editors' content work in the application. */
export class EditorContentService {
  @inject(Korvo.AppRunner) readonly gAppRunner!: AppRunner;
  @inject(Korvo.AppService) readonly gAppService!: AppService;
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Korvo.ViewStackController) readonly gViewStackController!: ViewStackController;
  @inject(Content.LandingPageService) readonly gLandingPageService!: LandingPageService;
  @injectLater('AfterHome', Links.LandingPageLinks) readonly gLandingPageLinks!: Later<LandingPageLinks>;
  @injectLater('AfterHome', Links.OndrelPageResolverService)
  readonly gOndrelPageResolverService!: Later<OndrelPageResolverService>;
  @inject(Links.RouteResolverService) readonly gRouteResolverService!: RouteResolverService;
  @injectLater('AfterHome', Links.RouterLinks) readonly gRouterLinks!: Later<RouterLinks>;
  @injectLater('AfterHome', Links.SearchTagService) readonly gSearchTagService!: Later<SearchTagService>;
  @inject(Menu.MenuRepository) readonly gMenuRepository!: MenuRepository;

  /** The page on screen that the editors' scripts share. Whoever shows one sets it. */
  currentUrl = '';

  /** Takes over the links inside the element, also those that come later. */
  registerLinkClickListener(component: BaseComponent, root: HTMLElement): void {
    root.onclick = (event) => {
      const anchor = (event.target as Element).closest('a');
      const url = anchor && this.addressOf(anchor);
      if (!url || event.defaultPrevented) return;
      event.preventDefault();
      event.stopPropagation();
      void this.handleLink(url, anchor.title, component);
    };
  }

  /**
   * Puts the forms of the contact centre into the places that editors left for them, as `OndrelHTML` does by
   * itself. They read the `provided` values as they would an ancestor's. Call what comes back before the element
   * goes away.
   */
  initDynamicForms(root: Element, options: Record<string, unknown> = {}, provided = {}): () => void {
    const forms = [...root.querySelectorAll<HTMLElement>(FORM_PLACES)].map((place) => {
      const { formId, formType: type } = place.dataset;
      const form = this.gAppRunner.createApp(ContentForm, { ...options, id: Number(formId), type }, provided);
      form.mount(place);
      return form;
    });
    return () => forms.forEach((form) => form.unmount());
  }

  /** Opens what a link leads to, on top of the screen that the component is in. Never fails. */
  private async handleLink(url: URL, title: string, component: BaseComponent): Promise<void> {
    if (this.gLandingPageService.state.isLoading) return;
    this.gLandingPageService.setLoading(true);
    try {
      await this.open(url, title, component);
    } catch (error) {
      this.gLogger.warn('EditorContentService:handleLink', 'Cannot open link', error);
    } finally {
      this.gLandingPageService.setLoading(false);
    }
  }

  private async open(url: URL, title: string, component: BaseComponent): Promise<void> {
    const { href, pathname } = url;
    if (pathname.toLowerCase().endsWith('.pdf')) return openWithSystem(href);
    const options = { title, checkStartUrl: true, manualLoaderManagement: true };
    const openPage = () => this.gLandingPageService.open(href, options);
    if (this.gRouteResolverService.isExternalUrl(href)) return openPage();
    if (await (await this.gLandingPageLinks.get()).handleUrl(href, { openDirectly: true })) return;

    // One that can't be looked up is opened as a page.
    const route = await this.gRouteResolverService.resolveRoute(href).catch((): ResolvedRoute => ({}));
    const page = (await this.gOndrelPageResolverService.get()).resolvePage(route);
    switch (page?.name) {
      case 'Search:Tag':
        return (await this.gSearchTagService.get()).resolveSearchTag({
          resolvedRoute: route,
          resolvedPage: page,
          component,
        });
      case 'Product:Show':
      case 'Product:List':
      case 'Product:CustomList':
        return (await this.gRouterLinks.get()).redirectToLink(href);
      case 'Product:Category': {
        const menuItem = await this.gMenuRepository.getCategoryById(Number(page.params.categoryId));
        if (!menuItem) break;
        return this.gViewStackController.getFor(component).push(ViewName.CATEGORY_MENU_ITEM, { menuItem });
      }
    }
    return openPage();
  }

  /**
   * As the shop's website reads it, since the web view has an origin of its own. Null for what is the web
   * view's business: a jump within the content, a call or a mail, and the shop's bare address.
   */
  private addressOf(anchor: HTMLAnchorElement): URL | null {
    const address = anchor.getAttribute('href');
    if (!address || address.startsWith('#')) return null;
    try {
      const url = new URL(address, this.gAppService.getConfig().baseUrl);
      return /^(https?|zuntqx):$/.test(url.protocol) && url.pathname !== '/' ? url : null;
    } catch {
      return null;
    }
  }
}
