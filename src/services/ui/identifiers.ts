import { createServiceIdentifier } from '@/framework/ioc';
import type { AlertService } from './AlertService';
import type { AriaHelper } from './AriaHelper';
import type { BackdropService } from './BackdropService';
import type { ClientService } from './ClientService';
import type { ComponentModalsService } from './ComponentModalsService';
import type { DateUtilsService } from './DateUtilsService';
import type { FocusTrapService } from './FocusTrapService';
import type { MissingClickHelper } from './MissingClickHelper';
import type { NavigationMethodService } from './NavigationMethodService';
import type { NotificationService } from './NotificationService';
import type { RefreshService } from './RefreshService';
import type { SnackbarService } from './SnackbarService';
import type { SwipeService } from './SwipeService';

export const UI = {
  AlertService: createServiceIdentifier<AlertService>('Layout:AlertService'),
  AriaHelper: createServiceIdentifier<AriaHelper>('Common:AriaHelper'),
  BackdropService: createServiceIdentifier<BackdropService>('TKZ0026M01:BackdropService'),
  ClientService: createServiceIdentifier<ClientService>('Layout:ClientService'),
  ComponentModalsService: createServiceIdentifier<ComponentModalsService>('Korvo:UiModalsService'),
  DateUtilsService: createServiceIdentifier<DateUtilsService>('UI:DateUtilsService'),
  FocusTrapService: createServiceIdentifier<FocusTrapService>('FocusTrap:FocusTrapService'),
  MissingClickHelper: createServiceIdentifier<MissingClickHelper>('TKZ0026M01:MissingClickHelper'),
  NavigationMethodService: createServiceIdentifier<NavigationMethodService>('Navigation:NavigationMethodService'),
  NotificationService: createServiceIdentifier<NotificationService>('Korvo:NotificationService'),
  RefreshService: createServiceIdentifier<RefreshService>('TKZ0026M01:RefreshService'),
  SnackbarService: createServiceIdentifier<SnackbarService>('TKZ0026M01:SnackbarService'),
  SwipeService: createServiceIdentifier<SwipeService>('Korvo:SwipeService'),
};
