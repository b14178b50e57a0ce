import type { ConsentItemType } from '@/services/content/enums';

/** A consent that a form asks for. */
export interface Consent {
  id: number;
  required: boolean;
  /** The answer that the form begins with. */
  value?: boolean;
  /** Plain text, for a consent without HTML. */
  content?: string;
  html_content?: string;
  /** Stands for the whole text until the customer asks for that. */
  html_short_content?: string;
  display_type?: ConsentItemType;
}

/** What a form tells about the use of the data, below its consents. */
export interface ConsentInformation {
  id: number;
  html_content: string;
}

/** What a consent can govern. */
export const ConsentFunctionality = { PUSH_NOTIFICATION: 'push_notification', NEWSLETTER: 'newsletter' } as const;

/** A consent with the answer of the customer who is logged in. */
export interface CustomerConsent {
  id: number;
  checked: boolean;
  /** What it governs, of `ConsentFunctionality` and others. */
  functionality: string[];
}

export interface ConsentChange {
  ids: number[];
}
