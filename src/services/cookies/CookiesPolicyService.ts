import type { AppService } from '@/framework/app/AppService';
import { FrontBeforeRenderEvent } from '@/framework/events/appEvents';
import { Deferred } from '@/framework/events/Deferred';
import type { Events } from '@/framework/events/Events';
import { OnEvent } from '@/framework/events/OnEvent';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import { Reactive } from '@/framework/state/stateProperties';
import { Busy } from '@/framework/utils/requests/Busy';
import { within } from '@/framework/utils/time/within';
import type { CMSRepository } from '@/services/content/CMSRepository';
import { Content } from '@/services/content/identifiers';
import { Links } from '@/services/links/identifiers';
import type { RouteResolverService } from '@/services/links/RouteResolverService';
import { Banner, BANNER_READY } from './banner';
import { OneTrustFailedEvent } from './events';

/** The banner's text is the web shop's; this sentence makes no sense in an application. */
const BROWSER_SENTENCE =
  'Możesz zawsze wycofać zgodę, np. zmieniając ustawienia cookies, usuwając je lub zmieniając ustawienia przeglądarki.';

/** Milliseconds after which a banner that has neither come nor failed is given up. */
const LONGEST_WAIT = 10_000;

/** Loads the cookie banner, and shows the shop's policy in place of the web page that the banner links to. */
export class CookiesPolicyService {
  @inject(Korvo.AppService) readonly gAppService!: AppService;
  @inject(Korvo.Events) readonly gEvents!: Events;
  @inject(Content.CMSRepository) readonly gCMSRepository!: CMSRepository;
  @inject(Links.RouteResolverService) readonly gRouteResolverService!: RouteResolverService;

  @Reactive() private fState = { isOpen: false, isLoading: false, lpUrl: '/polityka-cookies' };
  private readonly fBusy = new Busy((isLoading) => (this.fState.isLoading = isLoading));
  /** The banner has come or failed. */
  private readonly fBannerEnd = new Deferred();

  get state(): Readonly<typeof this.fState> {
    return this.fState;
  }

  @OnEvent(FrontBeforeRenderEvent)
  appendCookiesScript(): void {
    const { url, domainScript } = this.gAppService.getConfig().cookieBanner;
    window.OptanonWrapper = () => window.dispatchEvent(new Event(BANNER_READY));
    window.addEventListener(BANNER_READY, () => {
      this.fBannerEnd.resolve();
      this.removeConsentsText();
      this.openCookiesPolicy(`${Banner.POLICY_TEXT} a`);
      this.openCookiesPolicy(`${Banner.PREFERENCES_TEXT} a`);
    });

    const scriptAt = (path: string) => Object.assign(document.createElement('script'), { src: url + path });
    const loader = scriptAt('/scripttemplates/otSDKStub.js');
    loader.setAttribute('charset', 'UTF-8');
    loader.dataset.domainScript = domainScript;
    loader.addEventListener('error', () => this.gEvents.publish(OneTrustFailedEvent));
    document.head.append(scriptAt(`/consent/${encodeURIComponent(domainScript)}/OtAutoBlock.js`), loader);
  }

  @OnEvent(OneTrustFailedEvent)
  onBannerFailed(): void {
    this.fBannerEnd.resolve();
  }

  /** The banner's switches come with it, or not at all: answers as soon as that is certain. */
  async hasPreferences(): Promise<boolean> {
    const areThere = () => document.querySelector(Banner.PREFERENCES) !== null;
    if (!areThere()) await within(LONGEST_WAIT, this.fBannerEnd.promise, () => undefined);
    return areThere();
  }

  /** The banner lies above everything, so it makes way for the policy. */
  setOpenState(isOpen: boolean): void {
    this.fState.isOpen = isOpen;
    this.setOneTrustVisible(!isOpen);
  }

  setOneTrustVisible(isVisible: boolean): void {
    document.querySelector<HTMLElement>(Banner.CONTAINER)?.style.setProperty('display', isVisible ? 'block' : 'none');
  }

  setLpUrl(path: string): void {
    this.fState.lpUrl = path;
  }

  async getLpContent(): Promise<string> {
    const { lpUrl } = this.fState;
    if (!lpUrl) return '';
    return this.fBusy.during(async () => {
      const { source_id: id } = await this.gRouteResolverService.resolveRoute(lpUrl);
      return (id && (await this.gCMSRepository.getPageById({ id })).content) || '';
    });
  }

  /** Leaves the policy for the banner's switches. */
  openPreferences(): void {
    const preferences = document.querySelector<HTMLElement>(Banner.PREFERENCES);
    preferences?.classList.remove('ot-hide');
    Object.assign(preferences?.style ?? {}, { display: 'block', opacity: '1', visibility: 'visible' });
    this.setOpenState(false);
  }

  /** The first link that matches opens the policy, and leads nowhere. */
  openCookiesPolicy(selector: string): void {
    document.querySelector(selector)?.addEventListener('click', this.handlePolicyLink);
  }

  removeConsentsText(): void {
    const text = document.querySelector(Banner.POLICY_TEXT);
    if (text?.innerHTML.includes(BROWSER_SENTENCE)) text.innerHTML = text.innerHTML.replace(BROWSER_SENTENCE, '');
  }

  private readonly handlePolicyLink = (event: Event): void => {
    event.preventDefault();
    this.setOpenState(true);
  };
}
