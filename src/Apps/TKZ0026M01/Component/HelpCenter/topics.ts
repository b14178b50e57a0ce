/*
 * Maps views of the help centre to what they show, so that such a page needs an entry here and no
 * component of its own. A topic has either one zone or a list of tabs, each with its own zone, and
 * a reader has to check which of the two it holds before using it. The table is partial: a view
 * that is not listed gives undefined. Titles are dotted keys, not texts for display, and of the
 * two gift card tabs the one for individual clients is open at first.
 */
import { HelpCenterCmsZone } from '@/services/help/records';
import { ViewName } from '@/services/navigation/viewNames';
import type { HelpTab } from './HelpCenterTabsViewContainer.vue';

/** The title, and the text or the tabs with one each. */
export type Topic = { title: string } & ({ zone: HelpTab['zone'] } | { tabs: HelpTab[] });

/**
 * A short name for the same enum, which keeps the entries readable; it adds no values of its own.
 */
const Zone = HelpCenterCmsZone;

/** The pages of the help centre that hold nothing but editors' texts. */
export const TOPICS: Partial<Record<ViewName, Topic>> = {
  [ViewName.HELP_CENTER_ASSEMBLY_AND_INSTALLATION]: {
    title: 'HelpCenter.Topic.AssemblyAndInstallation',
    zone: Zone.HELP_CENTER_ASSEMBLY_AND_INSTALLATION,
  },
  [ViewName.HELP_CENTER_DISCOUNT_CODES]: {
    title: 'HelpCenter.Topic.DiscountCodes',
    zone: Zone.HELP_CENTER_DISCOUNT_CODES,
  },
  [ViewName.HELP_CENTER_FOR_COMPANIES]: {
    title: 'HelpCenter.Topic.ForCompanies',
    zone: Zone.HELP_CENTER_FOR_COMPANIES,
  },
  [ViewName.HELP_CENTER_GIFT_CARD]: {
    title: 'HelpCenter.Topic.GiftCard',
    tabs: [
      {
        zone: Zone.HELP_CENTER_GIFT_CARD_INDIVIDUAL_CLIENT,
        titleTranslationKey: 'HelpCenter.GiftCard.Individual',
        isActiveByDefault: true,
      },
      { zone: Zone.HELP_CENTER_GIFT_CARD_BUSINESS_CLIENT, titleTranslationKey: 'HelpCenter.GiftCard.Business' },
    ],
  },
  [ViewName.HELP_CENTER_GIFT_WRAPPING]: {
    title: 'HelpCenter.Topic.GiftWrapping',
    zone: Zone.HELP_CENTER_GIFT_WRAPPING,
  },
  [ViewName.HELP_CENTER_PAYMENTS]: { title: 'HelpCenter.Topic.Payments', zone: Zone.HELP_CENTER_PAYMENTS },
  [ViewName.HELP_CENTER_QX_PLUS]: { title: 'HelpCenter.Topic.QXPlus', zone: Zone.HELP_CENTER_QX_PLUS },
  [ViewName.HELP_CENTER_SHIPMENT_RECEIVE_RULES]: {
    title: 'HelpCenter.Topic.ShipmentReceiveRules',
    zone: Zone.HELP_CENTER_SHIPMENT_RECEIVE_RULES,
  },
  [ViewName.HELP_CENTER_SMARTPHONE_REPAIR]: {
    title: 'HelpCenter.Topic.SmartphoneRepair',
    zone: Zone.HELP_CENTER_SMARTPHONE_REPAIR,
  },
  [ViewName.HELP_CENTER_TEACHER_VOUCHER]: {
    title: 'HelpCenter.Topic.TeacherVoucher',
    zone: Zone.HELP_CENTER_TEACHER_VOUCHER,
  },
  [ViewName.HELP_CENTER_WARRANTIES]: { title: 'HelpCenter.Topic.Warranties', zone: Zone.HELP_CENTER_WARRANTIES },
};
