import type { Container } from '@/framework/ioc';
import { AbsenceService } from './AbsenceService';
import { Device } from './identifiers';
import { InAppBrowserService } from './InAppBrowserService';
import { KeyboardService } from './KeyboardService';
import { NetworkService } from './NetworkService';
import { ScreenReaderService } from './ScreenReaderService';
import { StatusBarService } from './StatusBarService';

export function deviceLoader(container: Container): void {
  container.bind(Device.AbsenceService, AbsenceService);
  container.bind(Device.KeyboardService, KeyboardService);
  container.bind(Device.NetworkService, NetworkService);
  container.bind(Device.ScreenReaderService, ScreenReaderService);
  container.bind(Device.StatusBarService, StatusBarService);
  container.bind(Device.InAppBrowserService, InAppBrowserService);
}
