import type { Container } from '@/framework/ioc';
import { AbsenceService } from './AbsenceService';
import { BrightnessService } from './BrightnessService';
import { Device } from './identifiers';
import { InAppBrowserService } from './InAppBrowserService';
import { NetworkService } from './NetworkService';
import { PhoneSettingsService } from './PhoneSettingsService';
import { ScreenReaderService } from './ScreenReaderService';
import { ShareLinkService } from './ShareLinkService';
import { StatusBarService } from './StatusBarService';
import { UpdateService } from './UpdateService';

export function deviceLoader(container: Container): void {
  container.bind(Device.AbsenceService, AbsenceService);
  container.bind(Device.NetworkService, NetworkService);
  container.bind(Device.PhoneSettingsService, PhoneSettingsService);
  container.bind(Device.ScreenReaderService, ScreenReaderService);
  container.bind(Device.StatusBarService, StatusBarService);
  container.bind(Device.BrightnessService, BrightnessService);
  container.bind(Device.InAppBrowserService, InAppBrowserService);
  container.bind(Device.ShareLinkService, ShareLinkService);
  container.bind(Device.UpdateService, UpdateService);
}
