import type { VirtualPageViewContext } from '@/services/navigation/VirtualPageViewContext';

/** The phone's own part of the service is set up, and the visitor's identifier is read. */
export class TkzSyneriseSDKReadyEvent {}

export class SyneriseUUIDChangedEvent {}

/** The tracking script runs. */
export class SyneriseSDKReadyEvent {}

/** Follows `SyneriseSDKReadyEvent`, when its listeners are done. */
export class SDKReadyEvent {}

/** The tracking script won't come in this run. */
export class SyneriseSDKFailedEvent {}

/** The page's tags describe the screen in front. */
export class PageVisitedEvent {
  viewName!: string;
  viewParams!: Record<string, unknown>;
  context?: VirtualPageViewContext;
  path!: string;
  url!: string;
}

export class UserSwitch {
  previousUserMail!: string;
  switchToUserMail!: string;
  previousUserUUID!: string;
  formType!: string;
}

/** A form with an e-mail address is about to be sent. */
export class SyneriseUserSwitchingEvent extends UserSwitch {}

export class SyneriseUserSwitchedEvent extends UserSwitch {}

export interface ZoneTimingEntry {
  zone: string;
  list?: string;
  name: 'Requested' | 'Start Loading' | 'Ready';
  /** Seconds since the step before. */
  duration: number;
}

export class SyneriseZoneTimingEvent {
  state!: ZoneTimingEntry[];
}
