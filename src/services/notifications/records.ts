/** What a tap on a notification does. Any other kind opens the home page. */
export const NotificationActionType = { OPEN_URL: 'OPEN_URL', DEEP_LINKING: 'DEEP_LINKING' } as const;

export interface NotificationAction {
  type?: string;
  payload?: string;
  /** On top of what the customer sees, not in the tab that the link belongs to. */
  openDirectly?: boolean;
  /** The phone has handed it over before. */
  isRepeated?: boolean;
}

export const ESubjectType = { ORDER: 'order' } as const;

/** A notification as the platform keeps it. */
export interface HistoryEntry {
  id: number;
  title: string;
  message: { messageBody: string; actionType?: string; actionPayload?: string };
  is_viewed: boolean;
  created_at: string;
  subject_type: string;
}

export interface HistoryPage {
  elements: HistoryEntry[];
  total_count: number;
}

/** A notification that the platform has to learn of from the phone. */
export interface ExternalNotification {
  id: string;
  title: string;
  body: string;
  is_viewed: boolean;
  created_at: string;
  image: string;
  action_type: string;
  action_payload: string;
  /** The phone's address for notifications. */
  token: string;
}

/** An order that has moved on lately, as the platform tells of it. */
export interface RecentOrderRecord {
  id: number;
  number: string;
  unique_hash: string;
  status: { name: string; color_hash?: string; transition_date: string };
  qx_box?: { is_qx_box?: boolean; is_qx_box_pws?: boolean };
}

export interface RecentOrder {
  id: number;
  number: string;
  uniqueHash: string;
  status: { name: string; colour: string; transitionDate: string };
  /** Whether it goes to one of the shop's own lockers, and whether that stands in a store. */
  qxBox: { isQXBox: boolean; isQXBoxPWS: boolean };
}
