import type { AppHarvesterEvents } from './appHarvesterEvents';
import type { ComplaintHarvesterEvents } from './complaintHarvesterEvents';
import type { HarvesterCoreEvents } from './harvesterEvents';

type Kinds = typeof HarvesterCoreEvents & typeof AppHarvesterEvents & typeof ComplaintHarvesterEvents;

export type HarvesterEventKind = Kinds[keyof Kinds];

export interface HarvesterRequest {
  eventType: HarvesterEventKind;
  location: string;
  data: Record<string, unknown>;
  /** Also without consent, and then without anything that tells who it was. */
  forceSend?: boolean;
  /** Take the place of the event's own fields. */
  overrides?: Partial<HarvesterEvent>;
}

/** What the collector stores: something that happened, and where, when and on what it did. */
export interface HarvesterEvent {
  localId: string;
  page: string;
  url: string;
  app: string;
  env: string;
  sessionId: string;
  sessionStartTime: string;
  customerId: number | null;
  snrsCid?: string;
  userAgent: string;
  userTime: string;
  /** Milliseconds since the page was loaded. */
  currentPageDelta: number;
  pageVisitId: string;
  source: string;
  eventType: string;
  location: string;
  deviceWidth: number;
  deviceHeight: number;
  data: unknown;
  mobileDeviceInfo?: MobileDeviceInfo;
}

export interface MobileDeviceInfo {
  appVersion: string;
  operatingSystem: string;
  systemVersion: string;
  deviceVendor: string;
  deviceModel: string;
  deviceName: string;
}

export interface HarvesterEntry {
  localId: string;
  event: HarvesterEvent;
  /** How many times it was sent. */
  retryCount: number;
}
