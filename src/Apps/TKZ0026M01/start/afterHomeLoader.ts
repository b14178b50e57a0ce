import { liveLoader } from '@/api/live/loader';
import type { Container } from '@/framework/ioc';
import { BreadcrumbsService } from '@/services/content/BreadcrumbsService';
import { Content } from '@/services/content/identifiers';
import { CustomerOrders } from '@/services/customerOrders/identifiers';
import { OrderStatusService } from '@/services/customerOrders/OrderStatusService';
import { BrightnessService } from '@/services/device/BrightnessService';
import { Device } from '@/services/device/identifiers';
import { PhoneSettingsService } from '@/services/device/PhoneSettingsService';
import { ShareLinkService } from '@/services/device/ShareLinkService';
import { UpdateService } from '@/services/device/UpdateService';
import { Links } from '@/services/links/identifiers';
import { OndrelPageResolverService } from '@/services/links/OndrelPageResolverService';
import { SearchTagService } from '@/services/links/SearchTagService';
import { Menu } from '@/services/menu/identifiers';
import { MenuTreeService } from '@/services/menu/MenuTreeService';
import { phoneNotificationsLoader } from '@/services/notifications/phoneLoader';
import { toolbarBaseLoader } from '@/services/toolbar/baseLoader';
import { appLinksLoader } from './appLinksLoader';

/** Binds what any screen but the home page may rely on: the ways from one area to another, and news of orders. */
export function afterHomeLoader(container: Container): void {
  container.use(liveLoader);
  container.bind(Links.OndrelPageResolverService, OndrelPageResolverService);
  container.bind(Links.SearchTagService, SearchTagService);
  container.use(appLinksLoader);
  container.bind(Content.BreadcrumbsService, BreadcrumbsService);
  container.bind(Menu.MenuTreeService, MenuTreeService);
  container.use(phoneNotificationsLoader);
  container.use(toolbarBaseLoader);
  container.bind(CustomerOrders.OrderStatusService, OrderStatusService);
  container.bind(Device.BrightnessService, BrightnessService);
  container.bind(Device.PhoneSettingsService, PhoneSettingsService);
  container.bind(Device.ShareLinkService, ShareLinkService);
  container.bind(Device.UpdateService, UpdateService);
}
