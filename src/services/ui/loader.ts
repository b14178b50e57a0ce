import type { Container } from '@/framework/ioc';
import { AlertService } from './AlertService';
import { AriaHelper } from './AriaHelper';
import { BackdropService } from './BackdropService';
import { ComponentModalsService } from './ComponentModalsService';
import { FocusTrapService } from './FocusTrapService';
import { UI } from './identifiers';
import { MissingClickHelper } from './MissingClickHelper';
import { NavigationMethodService } from './NavigationMethodService';
import { NotificationService } from './NotificationService';
import { RefreshService } from './RefreshService';
import { SnackbarService } from './SnackbarService';
import { SwipeService } from './SwipeService';

export function uiLoader(container: Container): void {
  container.bind(UI.NavigationMethodService, NavigationMethodService);
  container.bind(UI.FocusTrapService, FocusTrapService);
  container.bind(UI.AriaHelper, AriaHelper);
  container.bind(UI.MissingClickHelper, MissingClickHelper);
  container.bind(UI.SwipeService, SwipeService);
  container.bind(UI.RefreshService, RefreshService);
  container.bind(UI.BackdropService, BackdropService);
  container.bind(UI.ComponentModalsService, ComponentModalsService);
  container.bind(UI.SnackbarService, SnackbarService);
  container.bind(UI.NotificationService, NotificationService);
  container.bind(UI.AlertService, AlertService);
}
