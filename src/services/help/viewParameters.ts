import type { HelpPageOptions } from './records';

interface HelpPage {
  options?: HelpPageOptions;
}

declare module '@/services/navigation/viewParameters' {
  interface ViewParametersByKey {
    HELP_CENTER_ASSEMBLY_AND_INSTALLATION: HelpPage;
    HELP_CENTER_DISCOUNT_CODES: HelpPage;
    HELP_CENTER_FOR_COMPANIES: HelpPage;
    HELP_CENTER_GIFT_CARD: HelpPage;
    HELP_CENTER_GIFT_WRAPPING: HelpPage;
    HELP_CENTER_PAYMENTS: HelpPage;
    HELP_CENTER_QX_PLUS: HelpPage;
    /** The tab is the zone of its text. */
    HELP_CENTER_RETURNS: HelpPage & { tab?: string };
    HELP_CENTER_SHIPMENT_RECEIVE_RULES: HelpPage;
    HELP_CENTER_SMARTPHONE_REPAIR: HelpPage;
    HELP_CENTER_TEACHER_VOUCHER: HelpPage;
    HELP_CENTER_TRACK_ORDER: HelpPage;
    HELP_CENTER_WARRANTIES: HelpPage;
    GUIDE_CATEGORY: { title?: string; categoryId?: string };
    GUIDE_PAGE: { guidePath?: string; html?: string; title?: string };
  }
}
