import { createServiceIdentifier } from '@/framework/ioc';
import type { AbsenceService } from './AbsenceService';
import type { BrightnessService } from './BrightnessService';
import type { EdgeToEdgeService } from './EdgeToEdgeService';
import type { InAppBrowserService } from './InAppBrowserService';
import type { KeyboardService } from './KeyboardService';
import type { MobileFileService } from './files/MobileFileService';
import type { NetworkService } from './NetworkService';
import type { PhoneSettingsService } from './PhoneSettingsService';
import type { ScreenReaderService } from './ScreenReaderService';
import type { ShareLinkService } from './ShareLinkService';
import type { StatusBarService } from './StatusBarService';
import type { UpdateService } from './UpdateService';

export const Device = {
  AbsenceService: createServiceIdentifier<AbsenceService>('Device:AbsenceService'),
  BrightnessService: createServiceIdentifier<BrightnessService>('TKZ0026M01:BrightnessService'),
  EdgeToEdgeService: createServiceIdentifier<EdgeToEdgeService>('TKZ0026M01:EdgeToEdgeService'),
  InAppBrowserService: createServiceIdentifier<InAppBrowserService>('TKZ0026M01:InAppBrowserService'),
  KeyboardService: createServiceIdentifier<KeyboardService>('Device:KeyboardService'),
  MobileFileService: createServiceIdentifier<MobileFileService>('TKZ0026M01:MobileFileService'),
  NetworkService: createServiceIdentifier<NetworkService>('TKZ0026M01:NetworkService'),
  PhoneSettingsService: createServiceIdentifier<PhoneSettingsService>('Device:PhoneSettingsService'),
  ScreenReaderService: createServiceIdentifier<ScreenReaderService>('Device:ScreenReaderService'),
  ShareLinkService: createServiceIdentifier<ShareLinkService>('TKZ0026M01:ShareLinkService'),
  StatusBarService: createServiceIdentifier<StatusBarService>('TKZ0026M01:StatusBarService'),
  UpdateService: createServiceIdentifier<UpdateService>('TKZ0026M01:UpdateService'),
};
