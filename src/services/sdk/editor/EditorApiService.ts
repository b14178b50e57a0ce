/*
 * Puts an api on the window for the scripts of editors' pages and turns their calls into calls of
 * the shop's services, or into events that open modals and drawers. Installing it also calls the
 * scripts that were already waiting, and each piece of content that becomes visible is reported to
 * the callbacks registered for that. Some members stand before services that load later and go
 * through `onCall`. Others exist for the web shop's sake and give a fixed answer or an error.
 * Callbacks the service calls from its lists are guarded one by one.
 */
import type { AppService } from '@/framework/app/AppService';
import { injectLater, type Later } from '@/framework/app/injectLater';
import { Share } from '@/framework/device/plugins';
import { FrontReadyEvent } from '@/framework/events/appEvents';
import type { Events } from '@/framework/events/Events';
import { OnEvent } from '@/framework/events/OnEvent';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { copyText } from '@/framework/utils/page/copyText';
import type { EditorContentService } from '@/services/content/EditorContentService';
import { CMSContentVisibleEvent } from '@/services/content/events';
import { Content } from '@/services/content/identifiers';
import type { ImageFilter, ImageService } from '@/services/content/ImageService';
import type { InteliwiseService } from '@/services/content/InteliwiseService';
import { Navigation } from '@/services/navigation/identifiers';
import type { MainTabsService } from '@/services/navigation/MainTabsService';
import { ViewName } from '@/services/navigation/viewNames';
import type { Offer } from '@/services/product/records';
import { UI } from '@/services/ui/identifiers';
import type { SnackbarProps, SnackbarService, SnackbarTheme } from '@/services/ui/SnackbarService';
import { EditorApiDrawerOpenEvent, EditorApiModalOpenEvent, EditorProductsLoadedEvent } from '../events';
import { SDK } from '../identifiers';
import { onCall } from '../onCall';
import type { SDKAnalyticsService } from '../operations/SDKAnalyticsService';
import type { SDKMobileAddToCartService } from '../operations/SDKMobileAddToCartService';
import type { EditorListsService } from './EditorListsService';
import type { EditorPagesRepository } from './EditorPagesRepository';
import type { EditorProductsService } from './EditorProductsService';

export type EditorApi = ReturnType<EditorApiService['createApi']>;

declare global {
  interface Window {
    _editorApi?: EditorApi;
    /**
     * Filled by scripts that run before the api exists, and emptied once by `install`.
     */
    _editorApiReadyCallbacks?: (() => unknown)[];
    /**
     * Kept for as long as the page lives, since content can become visible many times.
     */
    _editorApiContentLoadCallbacks?: ((contentRoot: HTMLElement) => unknown)[];
  }
}

/**
 * Comes from page scripts, so nothing in it is certain; `fnShowModal` and `fnShowDrawer` check the
 * type before any event goes out.
 */
interface Overlay {
  modalType?: string;
  drawerType?: string;
  offer?: Offer;
}

// prettier-ignore
const DRAWERS = [
  'complaint_door_to_door', 'recognize_seller', 'complaint_stationary_shop', 'complaint_report_to_producer',
  'complaint_type', 'repurchase_drawer',
];

/** Offers `window._editorApi` to the scripts of the editors' pages, which the web shop shows too. */
export class EditorApiService {
  @inject(Korvo.AppService) readonly gAppService!: AppService;
  @inject(Korvo.Events) readonly gEvents!: Events;
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Content.EditorContentService) readonly gEditorContentService!: EditorContentService;
  @inject(Content.ImageService) readonly gImageService!: ImageService;
  @inject(Content.InteliwiseService) readonly gInteliwiseService!: InteliwiseService;
  @inject(Navigation.MainTabsService) readonly gMainTabsService!: MainTabsService;
  @inject(UI.SnackbarService) readonly gSnackbarService!: SnackbarService;
  @injectLater('SDKOperations', SDK.EditorListsService) readonly gLists!: Later<EditorListsService>;
  @injectLater('SDKOperations', SDK.EditorPagesRepository) readonly gPages!: Later<EditorPagesRepository>;
  @injectLater('SDKOperations', SDK.EditorProductsService) readonly gProducts!: Later<EditorProductsService>;
  @injectLater('SDKOperations', SDK.SDKAnalyticsService) readonly gAnalytics!: Later<SDKAnalyticsService>;
  @injectLater('SDKOperations', SDK.SDKMobileAddToCartService) readonly gCart!: Later<SDKMobileAddToCartService>;

  /** What a host page has put there before stays, and whoever waits in its list is called. */
  @OnEvent(FrontReadyEvent)
  install(): void {
    // Assigns into the object already there, so references a host page holds stay valid. Its own
    // extra members stay too, but one with the same name as a member of `createApi` is replaced.
    window._editorApi = Object.assign(window._editorApi ?? {}, this.createApi());
    // Runs after the assignment, so the callbacks find the api in place. `splice(0)` empties the
    // list, so a second install wouldn't call them again.
    for (const callback of (window._editorApiReadyCallbacks ??= []).splice(0)) this.call(callback);
    this.gLogger.info('EditorApiService', 'Editor api is installed.');
  }

  @OnEvent(CMSContentVisibleEvent)
  handleContentLoad({ visible, contentRoot }: CMSContentVisibleEvent): void {
    // The event also reports content that is hidden, which is of no interest to the callbacks.
    if (!visible) return;
    // Unlike the ready list, this one isn't emptied: each callback runs again for each content
    // shown, with that content's root.
    for (const callback of window._editorApiContentLoadCallbacks ?? []) this.call(() => callback(contentRoot));
  }

  createApi() {
    // These are the `Later` handles, not the services, so the api can be built before the services
    // have loaded.
    const { gAnalytics, gLists, gPages, gProducts } = this;
    return {
      isReady: true,
      // Whoever can call this already has the api, so the callback runs at once. `void` drops its
      // result.
      onReady: (callback: () => unknown) => void callback(),
      // Only registers: the callback first runs at the next content that becomes visible, not for
      // what is on the screen already.
      onContentLoad: (callback: (contentRoot: HTMLElement) => unknown) =>
        void (window._editorApiContentLoadCallbacks ??= []).push(callback),
      echo: (text: string) => `Echo: ${text}`,
      // Lets a script that runs in both places tell the app from the web shop.
      infoAboutApp: () => 'mobile',
      getOptions: () => ({ cartEnabled: false, compareEnabled: false, clipboardEnabled: false }),
      imageTransform: ({ uri, key }: { uri: string; key: ImageFilter }) => this.gImageService.transform(uri, key),

      getProduct: onCall(gProducts, 'getProduct'),
      getProducts: onCall(gProducts, 'getProducts'),
      getProductList: onCall(gProducts, 'getProductList'),
      getGQLProductList: onCall(gProducts, 'getGQLProductList'),
      getSyneriseZoneProducts: onCall(gProducts, 'getSyneriseZoneProducts'),
      getSimilarProducts: onCall(gProducts, 'getSimilarProducts'),
      handleAttributeNameClick: onCall(gProducts, 'handleAttributeNameClick'),
      // May be called without an argument; without an element nothing is published.
      productsLoaded: ({ element }: { element?: Element } = {}) => {
        if (element) this.gEvents.publish(EditorProductsLoadedEvent, { element });
      },

      addToCart: onCall(this.gCart, 'addToCart'),
      addToWishlist: onCall(gLists, 'addToWishlist'),
      removeFromWishlist: onCall(gLists, 'removeFromWishlist'),
      canAddToWishlist: onCall(gLists, 'canAddToWishlist'),
      addToCompare: onCall(gLists, 'addToCompare'),
      removeFromCompare: onCall(gLists, 'removeFromCompare'),
      canAddToCompare: onCall(gLists, 'canAddToCompare'),
      getCompareProductListLength: onCall(gLists, 'getCompareProductListLength'),
      getPageShortsList: onCall(gPages, 'getPageShortsList'),
      addLike: onCall(gPages, 'addLike'),
      removeLike: onCall(gPages, 'removeLike'),

      // The method behind it is async, so an unknown type reaches the script as a rejected
      // promise, not as an error thrown at the call.
      showModal: (options: Overlay) => this.fnShowModal(options),
      showContent: (kind: string, options: Overlay) => this.fnShowContent(kind, options),
      // `type` is the theme and `name` the text. The message is written after the other props, so
      // with `name: 'Saved'` and `message: 'Other'` the customer reads "Saved".
      showSnackBar: ({ type, name, ...props }: { type: SnackbarTheme; name: string } & Partial<SnackbarProps>) =>
        this.gSnackbarService.show({ theme: type, component: 'DefaultSnackbar', props: { ...props, message: name } }),
      openChat: () => this.gInteliwiseService.loadAndOpenWidget(),
      // Does nothing if the active tab has no view stack, and still gives a promise.
      openCompareView: async () => this.gMainTabsService.getViewStackForActiveTab()?.push(ViewName.PRODUCT_COMPARISON),
      // `url` is set after the script's own fields, so a script can't replace it. Without a
      // current page address the shop's base address is shared.
      shareMobile: (request: { title?: string; text?: string } = {}) =>
        Share.share({ ...request, url: this.gEditorContentService.currentUrl || this.gAppService.getConfig().baseUrl }),
      copyTextMobile: ({ text }: { text: string }) => copyText(text),

      gtmSendCustom: onCall(gAnalytics, 'sendCustom'),
      gtmSendProductClick: onCall(gAnalytics, 'sendProductClick'),
      gtmSendBannerClick: onCall(gAnalytics, 'sendBannerClick'),
      gtmSendProductImpression: onCall(gAnalytics, 'sendProductImpression'),
      gtmSendBannerImpression: onCall(gAnalytics, 'sendBannerImpression'),

      // What only the web shop can do. Scripts know these answers, and go another way.
      getCompareProductList: async () => [],
      // This and its neighbours give an empty or negative answer instead of an error, so a script
      // can go on with it as with any other result.
      getSimilarProductIds: async () => [],
      addServiceToCartSimple: async () => false,
      // In an async arrow the error of `webOnly` becomes a rejection, which a script can catch
      // like other failures of the call.
      addServiceToCart: async () => webOnly('addServiceToCart()'),
      isInCart: async () => webOnly('isInCart()'),
      getProductStoreAvailability: async () => webOnly('fnGetProductStoreAvailability()'),
      sendGTMAnalytics: async (data: string) => webOnly(`fnSendGTMAnalytics(${data})`),
      // Not async, unlike the members above, so this one throws right at the call.
      isAccountPlusActive: () => webOnly('fnIsAccountPlusActive()'),
    };
  }

  /**
   * Returns the promise of the chosen method, so its errors reach the script as well. The kind
   * `drawer` with the type `complaint_type` passes, while a kind such as `popup` rejects here.
   */
  private async fnShowContent(kind: string, options: Overlay): Promise<void> {
    if (kind === 'modal') return this.fnShowModal(options);
    if (kind === 'drawer') return this.fnShowDrawer(options);
    throw new Error(`ExtEditorApiService::fnShowContent() - could not open content with given type = ${kind}.`);
  }

  private async fnShowModal({ modalType, offer }: Overlay): Promise<void> {
    // The comparison also narrows `modalType` to the two names the event is given. A missing type
    // fails it too.
    if (modalType !== 'complaint_login' && modalType !== 'energy_label') {
      throw new Error(`ExtEditorApiService::fnShowModal() - could not open modal with given type = ${modalType}.`);
    }
    // Awaited, so the script's promise settles only after `trigger` has, and a failure there
    // rejects it.
    await this.gEvents.trigger(EditorApiModalOpenEvent, { modalType, offer });
  }

  /**
   * A missing type falls back to a string that isn't among `DRAWERS`, so it ends in the same error
   * as an unknown one. Drawers get no offer, unlike modals.
   */
  private async fnShowDrawer({ drawerType = '' }: Overlay): Promise<void> {
    if (!DRAWERS.includes(drawerType)) {
      throw new Error(`ExtEditorApiService::fnShowDrawer() - could not open drawer with given type = ${drawerType}.`);
    }
    await this.gEvents.trigger(EditorApiDrawerOpenEvent, { drawerType });
  }

  /**
   * Logs a failure and returns, so the loops in `install` and `handleContentLoad` go on to the
   * next script's callback.
   */
  private call(callback: () => unknown): void {
    try {
      callback();
    } catch (error) {
      this.gLogger.warn('EditorApiService', 'A callback of a page script failed', error);
    }
  }
}

/**
 * Returns `never`, so it can be the whole body of a member without giving it a result type. For
 * `isInCart()` the message begins with `EditorApiService::isInCart()`, which tells a page's author
 * which call to avoid in the app.
 */
function webOnly(call: string): never {
  throw new Error(`EditorApiService::${call} - method is not implemented for application.`);
}
