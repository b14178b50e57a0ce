/*
 * Turns web addresses below '/centrum-pomocy' into functions that open the matching place in the
 * app. `findOpening` filters the address, and `openingOf` picks the function from the `PAGES`
 * table or, where more than a fixed view is needed, from its switch. Nothing opens until that
 * function is called. Views go through `handleOpenView`, which chooses between the active stack
 * and the account's, while the help centre's service is told the path on the side.
 */
import { injectLater, type Later } from '@/framework/app/injectLater';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { TranslationService } from '@/framework/translation/TranslationService';
import type { ComplaintUtilsService } from '@/services/complaints/ComplaintUtilsService';
import { Complaints } from '@/services/complaints/identifiers';
import { Content } from '@/services/content/identifiers';
import type { LandingPageService } from '@/services/content/LandingPageService';
import type { AccountContactFormModalService } from '@/services/dynamicForms/AccountContactFormModalService';
import { DynamicForms } from '@/services/dynamicForms/identifiers';
import { AppLinks } from '@/services/links/AppLinks';
import type { DeepLinkOptions, Opening } from '@/services/links/records';
import { TabNames } from '@/services/navigation/tabs';
import { ViewName } from '@/services/navigation/viewNames';
import type { HelpCenterService } from './HelpCenterService';
import { Help } from './identifiers';
import type { HelpPageOptions } from './records';

const ROOT = '/centrum-pomocy';
const RETURNS = `${ROOT}/zwroty`;

/**
 * Looked up by the whole pathname, so a key has neither a query nor a slash at its end. A path
 * that isn't here goes on to the switch in `openingOf`.
 */
const PAGES: Record<string, ViewName | undefined> = {
  [ROOT]: ViewName.HELP_CENTER,
  [RETURNS]: ViewName.HELP_CENTER_RETURNS,
  [`${ROOT}/montaz-i-instalacja`]: ViewName.HELP_CENTER_ASSEMBLY_AND_INSTALLATION,
  [`${ROOT}/sledzenie-zamowienia`]: ViewName.HELP_CENTER_TRACK_ORDER,
  [`${ROOT}/zasady-odbioru-przesylki`]: ViewName.HELP_CENTER_SHIPMENT_RECEIVE_RULES,
  [`${ROOT}/platnosci`]: ViewName.HELP_CENTER_PAYMENTS,
  [`${ROOT}/gwarancje`]: ViewName.HELP_CENTER_WARRANTIES,
  [`${ROOT}/dla-firm`]: ViewName.HELP_CENTER_FOR_COMPANIES,
  [`${ROOT}/naprawa-smartfona`]: ViewName.HELP_CENTER_SMARTPHONE_REPAIR,
  [`${ROOT}/regulaminy-i-zasady`]: ViewName.ACCOUNT_CONTACT_REGULATIONS_AND_RULES,
  [`${ROOT}/bon-dla-nauczyciela`]: ViewName.HELP_CENTER_TEACHER_VOUCHER,
  [`${ROOT}/karta-podarunkowa`]: ViewName.HELP_CENTER_GIFT_CARD,
  [`${ROOT}/pakowanie-na-prezent`]: ViewName.HELP_CENTER_GIFT_WRAPPING,
  [`${ROOT}/kontakt`]: ViewName.ACCOUNT_CONTACT,
  [`${ROOT}/quendrix-plus`]: ViewName.HELP_CENTER_QX_PLUS,
  [`${ROOT}/kody-rabatowe`]: ViewName.HELP_CENTER_DISCOUNT_CODES,
};

/** The pages of the help centre, by the addresses that they have in the web shop. */
export class HelpCenterLinks extends AppLinks {
  @inject(Korvo.TranslationService) readonly gTranslationService!: TranslationService;
  @injectLater('ComplaintsEntry', Complaints.ComplaintUtilsService)
  readonly gComplaintUtilsService!: Later<ComplaintUtilsService>;
  @inject(Content.LandingPageService) readonly gLandingPageService!: LandingPageService;
  @injectLater('DynamicForms', DynamicForms.AccountContactFormModalService)
  readonly gAccountContactFormModalService!: Later<AccountContactFormModalService>;
  @injectLater('Help', Help.HelpCenterService) readonly gHelpCenterService!: Later<HelpCenterService>;

  protected override findOpening(url: URL, { openDirectly }: DeepLinkOptions): Opening | null {
    const { href, pathname, searchParams } = url;
    // The prefix is a rough filter: '/centrum-pomocy-x' passes here, but `openingOf` finds nothing
    // for it and the result is null all the same.
    if (this.gRouteResolverService.isExternalUrl(href) || !pathname.startsWith(ROOT)) return null;
    // Of a repeated query parameter the last value stays: '?tab=a&tab=b' gives `{ tab: 'b' }`.
    const open = this.openingOf(pathname, { queryParams: Object.fromEntries(searchParams) }, openDirectly);
    return (
      open &&
      (async () => {
        // Only the statistics want to know, so nobody waits for that.
        void this.markTile(pathname);
        await open();
      })
    );
  }

  /** On the account's own stack, unless the customer is in a help centre that stands on another. */
  async handleOpenView(view: ViewName, options: HelpPageOptions = {}, isDirect = false): Promise<void> {
    // A direct opening stays on the active stack even if no help centre is there.
    const isAtHand = isDirect || this.activeStack.has(ViewName.HELP_CENTER);
    if (isAtHand) return this.activeStack.push(view, { options });
    // The page is pushed before the tab is switched, so that the account's tab comes up with the
    // page already on it.
    await this.gMainTabsService.getViewStackForTab(TabNames.TAB_ACCOUNT)!.push(view, { options });
    await this.gMainTabsService.setActiveTab(TabNames.TAB_ACCOUNT);
  }

  handleGuides(): Promise<void> {
    // Translated at each call, so the title follows the current language.
    const title = this.gTranslationService.translate('Customer.Account.HelpCenter.Guides');
    return this.gLandingPageService.open('/poradniki', { title, manualLoaderManagement: true });
  }

  async handleContactForm(): Promise<void> {
    (await this.gAccountContactFormModalService.get()).show();
  }

  async handleWarrantiesContact(): Promise<void> {
    // The form is shown over the page about warranties. A customer who is already on that page
    // doesn't get a second copy of it on the stack.
    if (this.activeStack.currentViewName !== ViewName.HELP_CENTER_WARRANTIES) {
      await this.handleOpenView(ViewName.HELP_CENTER_WARRANTIES);
    }
    await this.handleContactForm();
  }

  /** The account's first page. */
  handleProfile(): Promise<void> {
    return this.openInTab(TabNames.TAB_ACCOUNT);
  }

  private openingOf(path: string, options: HelpPageOptions, isDirect?: boolean): Opening | null {
    const view = PAGES[path];
    if (view) return () => this.handleOpenView(view, options, isDirect);
    switch (path) {
      case `${ROOT}/gwarancje/kontakt`:
        return () => this.handleWarrantiesContact();
      case `${ROOT}/poradniki-eksperta`:
        return () => this.handleGuides();
      case `${ROOT}/formularz-kontaktowy`:
        return () => this.handleContactForm();
      case `${ROOT}/reklamacje`:
        return async () => {
          // The view for complaints isn't fixed: the service names it, and is fetched only when
          // the link is really opened. The query of the address isn't passed on.
          const { complaintsView } = await this.gComplaintUtilsService.get();
          await this.handleOpenView(complaintsView, {}, isDirect);
        };
      default:
        // The returns have pages of their own below theirs.
        return path.startsWith(RETURNS) ? () => this.handleOpenView(ViewName.HELP_CENTER_RETURNS, options) : null;
    }
  }

  private async markTile(path: string): Promise<void> {
    const service = await this.gHelpCenterService.get();
    // The path is set before the menu is there. That is enough, because `activeMenuItem` is worked
    // out from both at each reading and finds the tile once the menu has come.
    service.setActiveMenuItemByPathname(path);
    if (!service.state.menu) await service.loadMenu();
  }
}
