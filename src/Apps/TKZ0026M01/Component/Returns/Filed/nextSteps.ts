import { type RefundDetails, ReturnTransportCode, ReturnTransportType } from '@/services/returns/records';

export interface NextStep {
  icon: string;
  /** Text keys; the title of a seller's first step names them. */
  title: string;
  text: string;
  /** What the customer can do about it at once. */
  action?: 'download' | 'findShop';
}

const MARKETPLACE: NextStep[] = [
  {
    icon: 'complaintCard-delivery',
    title: 'Customer.Account.ReturnsConfirmed.WhatNext.Step.Marketplace.Title1',
    text: 'Customer.Account.ReturnsConfirmed.WhatNext.Step.Marketplace.Description1',
  },
  {
    icon: 'clock03',
    title: 'Customer.Account.ReturnsConfirmed.WhatNext.Step.Marketplace.Title2',
    text: 'Customer.Account.ReturnsConfirmed.WhatNext.Step.Marketplace.Description2',
  },
];

const PRINT: NextStep = {
  icon: 'delivery-3',
  title: 'Customer.Account.ReturnsConfirmed.WhatNext.Step.Quendrix2.Title1',
  text: 'Customer.Account.ReturnsConfirmed.WhatNext.Step.Quendrix2.Description1.Text2',
  action: 'download',
};

const OWN_COURIER: NextStep[] = [
  PRINT,
  {
    icon: 'complaintCard-delivery',
    title: 'Customer.Account.ReturnsConfirmed.WhatNext.Step.Quendrix2.Title2',
    text: 'Customer.returnNew.whatsNext.courier',
  },
];

/** The last text holds the address. */
const OTHER_COURIER: NextStep[] = [
  PRINT,
  {
    icon: 'complaintCard-delivery',
    title: 'Customer.Account.ReturnsConfirmed.WhatNext.Step.Quendrix2.Title2',
    text: 'Customer.Account.ReturnsConfirmed.WhatNext.Step.Quendrix2.Description2',
  },
];

/** To a store or a parcel locker, whichever was chosen. */
const BROUGHT: NextStep[] = [
  {
    icon: 'listing-box',
    title: 'Customer.Account.ReturnsConfirmed.WhatNext.Step.Marketplace3.Title1',
    text: 'Customer.Account.ReturnsConfirmed.WhatNext.Step.Marketplace3.Description1',
  },
  {
    icon: 'shop3',
    title: 'Customer.Account.ReturnsConfirmed.WhatNext.Step.Marketplace3.Title2',
    text: 'Customer.Account.ReturnsConfirmed.WhatNext.Step.Marketplace3.Description2',
    action: 'findShop',
  },
];

/** What the customer does after sending the form. */
export function nextSteps({ seller, transport_d_t_o: method }: RefundDetails): NextStep[] {
  if (seller?.is_marketplace) return MARKETPLACE;
  if (method?.type?.code !== ReturnTransportType.COURIER) return BROUGHT;
  return method.code === ReturnTransportCode.OWN_COURIER ? OWN_COURIER : OTHER_COURIER;
}
