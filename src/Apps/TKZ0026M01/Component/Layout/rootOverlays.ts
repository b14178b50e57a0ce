import { Korvo } from '@/framework/identifiers';
import type { ServiceKey } from '@/framework/ioc';
import { Account } from '@/services/account/identifiers';
import { Cart } from '@/services/cart/identifiers';
import { Comparison } from '@/services/comparison/identifiers';
import { Contact } from '@/services/contact/identifiers';
import { ComplaintDrawerName } from '@/services/complaints/constants';
import { Complaints } from '@/services/complaints/identifiers';
import { Cookies } from '@/services/cookies/identifiers';
import { Device } from '@/services/device/identifiers';
import { DynamicForms } from '@/services/dynamicForms/identifiers';
import { Home } from '@/services/home/identifiers';
import { Login } from '@/services/login/identifiers';
import { Loyalty } from '@/services/loyalty/identifiers';
import { Navigation } from '@/services/navigation/identifiers';
import { Notifications } from '@/services/notifications/identifiers';
import { Opinions } from '@/services/opinions/identifiers';
import { OrderStorageKey } from '@/services/order/contract/storageKeys';
import { OrderPayment } from '@/services/orderPayment/identifiers';
import { Points } from '@/services/points/identifiers';
import { Recommendations } from '@/services/recommendations/identifiers';
import { Returns } from '@/services/returns/identifiers';
import { ViewName } from '@/services/navigation/viewNames';
import { Toolbar } from '@/services/toolbar/identifiers';
import { CHAT_VIEWS } from '../Chat/chatViews';

export interface RootOverlay {
  /** The chunks of its services and texts. */
  needs?: string[];
  load: () => Promise<{ default: unknown }>;
  /** A message or a question that a link's page doesn't answer. All others would hide that page, and close. */
  staysOverLinks?: boolean;
  /** Is no drawer that slides out: it is taken away while it isn't shown. */
  isPassing?: boolean;
  /**
   * Whether the customer should see it now; a service whose chunk isn't there yet is null. One that opens
   * on an event goes without, and is there as soon as the first of its chunks is.
   */
  isShown?: (service: <T>(key: ServiceKey<T>) => T | null) => boolean | undefined;
}

/** What may open over any tab. Each loads when it is first shown, and stays. */
export const rootOverlays: RootOverlay[] = [
  {
    needs: ['Cart'],
    load: () => import('../Cart/Drawer/MarketplaceErrorDrawer.vue'),
    staysOverLinks: true,
    isShown: (service) => service(Cart.CartErrorService)?.state.isOpen,
  },
  {
    needs: ['Cart'],
    load: () => import('../Cart/Drawer/CartMergeDrawer.vue'),
    staysOverLinks: true,
    isShown: (service) => service(Cart.CartMergeService)?.state.isOpened,
  },
  {
    needs: ['Comparison'],
    load: () => import('../Comparison/CompareProductsErrorDrawer.vue'),
    staysOverLinks: true,
    isShown: (service) => Boolean(service(Comparison.CompareProductsService)?.state.errorMessage),
  },
  {
    load: () => import('./Update.vue'),
    staysOverLinks: true,
    isShown: (service) => service(Device.UpdateService)?.state.isVisible,
  },
  {
    needs: ['Login', 'Welcome'],
    load: () => import('../Login/LoginModal.vue'),
    isShown: (service) => service(Login.LoginModalService)?.isVisible,
  },
  {
    needs: ['Login', 'Welcome'],
    load: () => import('../Login/Registration/RegistrationModal.vue'),
    isShown: (service) => service(Login.RegistrationModalService)?.isVisible,
  },
  {
    needs: ['Login'],
    load: () => import('../Login/Password/ForgotPasswordModal.vue'),
    isShown: (service) => service(Login.ForgotPasswordModalService)?.isVisible,
  },
  {
    needs: ['Login'],
    load: () => import('../Login/Password/ForgotPasswordConfirmedModal.vue'),
    isShown: (service) => service(Login.ForgotPasswordConfirmedModalService)?.isVisible,
  },
  {
    needs: ['Login'],
    load: () => import('../Login/Password/ResetPasswordModal.vue'),
    isShown: (service) => service(Login.ResetPasswordModalService)?.isVisible,
  },
  {
    needs: ['Login'],
    load: () => import('../Login/BiometricLoginDrawer.vue'),
    isShown: (service) => service(Login.BiometricLoginService)?.state.isDrawerOpen,
  },
  {
    needs: ['Notifications'],
    load: () => import('../Notifications/NotificationRequestDrawer.vue'),
    staysOverLinks: true,
    isShown: (service) => service(Notifications.PushNotificationsService)?.state.requestPermissions,
  },
  {
    needs: ['MyData'],
    load: () => import('../Account/MyData/MyAccountTransportAddressExceededDrawer.vue'),
    isShown: (service) => service(Account.CustomerAddressService)?.state.isAddressExceededModalOpen,
  },
  {
    needs: ['DynamicForms'],
    load: () => import('../Contact/Modals/AccountContactFormModal.vue'),
    isShown: (service) => service(DynamicForms.AccountContactFormModalService)?.isVisible,
  },
  {
    needs: ['Contact'],
    load: () => import('../Contact/Modals/AccountContactBusinessModal.vue'),
    isShown: (service) => service(Contact.AccountContactBusinessModalService)?.isVisible,
  },
  {
    needs: ['Contact'],
    load: () => import('../Contact/Modals/AccountContactDataModal.vue'),
    isShown: (service) => service(Contact.AccountContactDataModalService)?.isVisible,
  },
  {
    needs: ['Contact'],
    load: () => import('../Contact/Modals/AccountContactDSAModal.vue'),
    isShown: (service) => service(Contact.AccountContactDSAModalService)?.isVisible,
  },
  {
    needs: ['Contact'],
    load: () => import('../Contact/Modals/AccountContactIllegalContentModal.vue'),
    isShown: (service) => service(Contact.AccountContactIllegalContentModalService)?.isVisible,
  },
  {
    needs: ['Complaints'],
    load: () => import('../Complaints/Start/ComplaintReportTypesModal.vue'),
    isShown: (service) =>
      service(Complaints.ComplaintDrawersService)?.isVisible(ComplaintDrawerName.COMPLAINT_TYPES_DRAWER),
  },
  {
    needs: ['ComplaintWizard'],
    load: () => import('../Complaints/Marketplace/MarketplaceComplaintTimeExceededModal.vue'),
    isShown: (service) => service(Complaints.MarketplaceComplaintTimeExceededService)?.isVisible,
  },
  {
    needs: ['ComplaintWizard'],
    load: () => import('../Complaints/Marketplace/MarketplaceComplaintTimeExceededSuccessModal.vue'),
    isShown: (service) => service(Complaints.MarketplaceComplaintTimeExceededService)?.isCreateMessageSuccessVisible,
  },
  {
    needs: ['Returns'],
    load: () => import('../Returns/SellerContact/MarketplaceReturnsSellerContactModal.vue'),
    isShown: (service) => service(Returns.MarketplaceReturnsSellerContactService)?.state.isVisible,
  },
  {
    needs: ['Complaints'],
    load: () => import('../Complaints/Start/ReplaceComplaintDrawer.vue'),
    isShown: (service) => service(Complaints.UnfinishedComplaintService)?.isReplacementAsked,
  },
  {
    needs: ['Complaints'],
    load: () => import('../Complaints/Start/DoorToDoorModal.vue'),
    isShown: (service) =>
      service(Complaints.ComplaintDrawersService)?.isVisible(ComplaintDrawerName.DOOR_TO_DOOR_DRAWER),
  },
  {
    needs: ['Complaints'],
    load: () => import('../Complaints/Start/StationaryShopComplaintModal.vue'),
    isShown: (service) =>
      service(Complaints.ComplaintDrawersService)?.isVisible(ComplaintDrawerName.STATIONARY_SHOP_COMPLAINT),
  },
  {
    needs: ['Complaints'],
    load: () => import('../Complaints/Start/GuarantorServicesInfoModal.vue'),
    isShown: (service) => service(Complaints.ComplaintGuarantorServicesDrawerService)?.state.isVisible,
  },
  {
    needs: ['Complaints', 'Login'],
    load: () => import('../Complaints/Start/ReportInQXModal.vue'),
    isShown: (service) => service(Complaints.ReportComplaintInQXModalService)?.isVisible,
  },
  {
    needs: ['Loyalty'],
    load: () => import('../Loyalty/Card/CustomerCardDrawer.vue'),
    isShown: (service) => service(Loyalty.CustomerCardService)?.state.customerCardVisible,
  },
  {
    needs: ['Opinions'],
    load: () => import('../Opinions/Mass/AddOpinionsDrawer.vue'),
    isShown: (service) => service(Opinions.AddOpinionsDrawerService)?.isVisible,
  },
  {
    needs: ['Points'],
    load: () => import('../Points/Stores/FindShop.vue'),
    isShown: (service) => service(Points.FindShopModalService)?.isVisible,
  },
  {
    needs: ['Points'],
    load: () => import('../Points/Availability/PosAvailabilityContainer.vue'),
    isShown: (service) => service(Points.PosAvailabilityDrawerService)?.state.modalListOpen,
  },
  {
    needs: ['Recommendations'],
    load: () => import('../Recommendations/LastViewed/FixedLastViewedUIDrawer.vue'),
    isShown: (service) => service(Recommendations.SyneriseLastViewedOffersService)?.state.isDrawerOpen,
  },
  {
    needs: ['Cookies'],
    load: () => import('../Cookies/LandingPageCookieModal.vue'),
    isShown: (service) => service(Cookies.CookiesPolicyService)?.state.isOpen,
  },
  // It watches how the application is used, and opens by itself.
  { needs: ['Rating'], load: () => import('../Rating/RateAppDrawer.vue') },
  {
    load: () => import('../Chat/InteliwiseLoader.vue'),
    isPassing: true,
    isShown: (service) => {
      const view = service(Navigation.VirtualPageViewService)?.state.currentView ?? '';
      const isEarly = view === ViewName.HOME && !service(Home.HomePageService)?.state.areProductsShown;
      return CHAT_VIEWS.includes(view) && !isEarly;
    },
  },
  // There before the first add, which then has nothing to wait for.
  { needs: ['Precart'], load: () => import('../Precart/PreCartModal.vue') },
  // It asks once after a start, when the home page stands.
  {
    needs: ['Order'],
    load: () => import('../Order/UnpaidOrderDrawer.vue'),
    staysOverLinks: true,
    isShown: (service) =>
      service(Home.HomePageService)?.state.areProductsShown &&
      service(Korvo.UserStorage)?.get(OrderStorageKey.UNPAID) !== null,
  },
  {
    needs: ['OrderPayment'],
    load: () => import('../OrderPayment/InpostPay/InpostPayDesyncDrawer.vue'),
    staysOverLinks: true,
    isShown: (service) => Boolean(service(OrderPayment.InpostPayService)?.state.desyncMessage),
  },
  {
    needs: ['OrderPayment'],
    load: () => import('../OrderPayment/UnopenedPageDrawer.vue'),
    staysOverLinks: true,
    isShown: (service) => Boolean(service(OrderPayment.UnopenedPageService)?.page),
  },
  {
    needs: ['Toolbar'],
    load: () => import('../Toolbar/ToolbarCodeDrawer.vue'),
    isShown: (service) => service(Toolbar.ToolbarService)?.state.isToolbarCodeDrawerOpen,
  },
  // It watches the data layer as long as the developer mode is on.
  {
    needs: ['Toolbar'],
    load: () => import('../Toolbar/ToolbarDrawer.vue'),
    staysOverLinks: true,
    isPassing: true,
    isShown: (service) => service(Toolbar.ToolbarService)?.isActive,
  },
];
