import type { Container } from '@/framework/ioc';
import { CartLinks } from '@/services/cart/CartLinks';
import { HelpCenterLinks } from '@/services/help/HelpCenterLinks';
import { AccountLinks } from '@/services/links/AccountLinks';
import { Links } from '@/services/links/identifiers';
import { InternalLinks } from '@/services/links/InternalLinks';
import { LandingPageLinks } from '@/services/links/LandingPageLinks';
import { RouterLinks } from '@/services/links/RouterLinks';
import { ResetPasswordLinks } from '@/services/login/password/ResetPasswordLinks';
import { LotteryLinks } from '@/services/loyalty/LotteryLinks';
import { PaymentReturnLinks } from '@/services/order/PaymentReturnLinks';

/** A link is offered to these in this order. Each loads what it opens with the first link that it takes. */
export function appLinksLoader(container: Container): void {
  container.bind(Links.LotteryLinks, LotteryLinks);
  container.bind(Links.InternalLinks, InternalLinks);
  container.bind(Links.AccountLinks, AccountLinks);
  container.bind(Links.HelpCenterLinks, HelpCenterLinks);
  container.bind(Links.LandingPageLinks, LandingPageLinks);
  container.bind(Links.CartLinks, CartLinks);
  container.bind(PaymentReturnLinks);
  container.bind(Links.ResetPasswordLinks, ResetPasswordLinks);
  // All that nobody else knows.
  container.bind(Links.RouterLinks, RouterLinks);
}
