import { expect, it } from 'vitest';
import { createSandbox } from '../../../../../../sandbox';
import { pastOrder } from '../../../../../../sandbox/model/orders/past';
import { visit } from '../../../../../../sandbox/visit';
import { mountComponent } from '@/Core/UI/testing/mountComponent';
import { Korvo } from '@/framework/identifiers';
import { Complaints } from '@/services/complaints/identifiers';
import { OrderType } from '@/services/complaints/lists/ComplaintListConstants';
import { complaintSellerContactLoader } from '@/services/complaints/marketplace/sellerContactLoader';
import { startShop } from '../../../start/testing/startShop';
import { installGlobalComponents } from '../../UI/installGlobalComponents';
import MarketplaceComplaintSellerContactModal from './MarketplaceComplaintSellerContactModal.vue';

it('tells how to reach a seller, for the day on which sellers take no complaints here', async () => {
  const sandbox = createSandbox({ now: 'live' });
  const customer = 'stala@example.test';
  await (
    await visit(sandbox, customer)
  )('GET /api/customers/summaries');
  const { container } = await startShop({ chunks: ['ComplaintWizard', 'Kit'], customer, sandbox });
  const { number } = pastOrder(sandbox.world, 5007, 'sellers');
  await container.get(Complaints.ComplaintUtilsService).openReportView({ number, email: customer }, OrderType.ONLINE);

  container.expand(complaintSellerContactLoader);
  const contact = container.get(Complaints.MarketplaceComplaintSellerContactService);
  const { i18n } = container.get(Korvo.TranslationService);
  mountComponent(MarketplaceComplaintSellerContactModal, {
    container,
    install: (app) => {
      installGlobalComponents(app);
      app.use(i18n.instance);
    },
  });
  expect(await contact.show()).toBe(true);
  const { email } = contact.state.seller!.contact!;
  await expect.poll(() => document.querySelector('[href^="mailto:"]')?.textContent).toBe(email);
  expect(document.body.textContent).toContain('Audio Zakątek');
  const [close] = [...document.querySelectorAll('button')].filter(({ textContent }) => textContent === 'Zamknij');
  close.click();
  expect(contact.state.isVisible).toBe(false);
});
