import { describe, expect, it, vi } from 'vitest';
import { startShop } from '@/Apps/TKZ0026M01/start/testing/startShop';
import { CustomerLeftEvent } from '@/services/customer/events';
import { InstalmentCalculatorType } from '@/services/product/offer/offerValues';
import { InstalmentOptionSelectedEvent } from './events';
import { Instalments } from './identifiers';

/** The offers of a laptop that every bank finances, and of a gift card that none does. */
const LAPTOP = 90_100;
const GIFT_CARD = 90_050;

async function start() {
  const shop = await startShop({ chunks: ['Instalments'] });
  const service = shop.container.get(Instalments.InstalmentService);
  await service.loadInstalmentForSource(LAPTOP);
  const plan = (name: string) => service.instalmentOptions.find(({ option_name }) => option_name === name)!;
  return { ...shop, service, plan, leasing: shop.container.get(Instalments.LeasingService) };
}

describe('instalments', () => {
  it('start with the first plan of the first bank, and list a plan of several banks once', async () => {
    const { service } = await start();
    expect(service.state.selectedItem?.installments_number).toBe(10);
    expect(service.monthlyInstalment * 10).toBe(service.orderTotal);
    expect(service.instalmentOptions.map(({ option_id }) => option_id)).toEqual([11, 12, 13]);

    service.selectBank(service.filteredBanksList[1]);
    expect(service.instalmentOptions.map(({ option_id }) => option_id)).toEqual([21, 12, 22]);
    expect(service.state.selectedOption?.option_id).toBe(21);
  });

  it('count the first payment into the total, with and without interest', async () => {
    const { service, plan } = await start();
    service.setFirstPayment(service.orderTotal - 100_000);
    expect(service.totalToPay).toBe(service.orderTotal);

    service.selectOption(plan('Małe raty'));
    service.selectItem({ ...service.state.selectedItem!, installments_number: 10, interest_on_loan: 12 });
    service.setFirstPayment(service.orderTotal - 100_000);
    expect(service.monthlyInstalment).toBe(11_000);
    expect(service.totalToPay).toBe(service.orderTotal + 10_000);

    service.setFirstPayment(service.orderTotal + 1);
    expect(service.monthlyInstalment).toBe(0);
  });

  it('finance what the cart will ask for, also where a code makes the product cheaper', async () => {
    const { service, sandbox } = await start();
    const { offer, prices } = { offer: 90_750, prices: sandbox.world.prices[90_750] };
    // What the screen knows is only for a bank list without its sum.
    service.setAmount(100_000);
    await service.loadInstalmentForSource(offer);
    expect(service.monthlyInstalment * 10).toBe(prices.at(-1)!.gross);
  });

  it('keep the chosen plan when they are loaded anew for another price', async () => {
    const { service, plan, sandbox } = await start();
    service.selectBank(service.filteredBanksList[1]);
    service.selectOption(plan('Małe raty'));
    service.selectItem(service.state.selectedOption!.installments.at(-1)!);
    service.setFirstPayment(10_000);
    const chosen = () => {
      const { selectedBank, selectedOption, selectedItem, firstPayment } = service.state;
      return [selectedBank?.provider_id, selectedOption?.option_name, selectedItem?.installments_number, firstPayment];
    };
    const before = [chosen(), service.orderTotal];
    sandbox.world.prices[LAPTOP].push({ start: sandbox.clock.now(), gross: service.orderTotal + 10_000 });
    await service.loadInstalmentForSource(LAPTOP);
    expect([chosen(), service.orderTotal - 10_000]).toEqual(before);
  });

  it('fix the first payment only for a plan that asks for it', async () => {
    const { service, plan, events } = await start();
    const heard = vi.fn();
    events.on(InstalmentOptionSelectedEvent, heard);

    service.selectOption(plan('Raty 0% na dłużej'));
    expect(service.state.firstPayment).toBe(service.orderTotal / 10);
    service.selectOption(plan('Raty 0%'));
    expect(service.state.firstPayment).toBe(0);
    await vi.waitFor(() => expect(heard).toHaveBeenCalledOnce());
  });

  it("go to the plan's preferred bank, and take that bank's terms", async () => {
    const { service, plan } = await start();
    const preferred = { providers_sort_order: [9, 3, 2], disable_change_first_payment: true };
    service.selectOption({ ...plan('Małe raty'), ...preferred, minimal_first_payment_percent: 50 }, true);
    expect(service.state).toMatchObject({ selectedOption: { option_id: 31 }, firstPayment: 0 });
  });

  it('fail for an amount that no bank finances, and recover with the next load', async () => {
    const { service } = await start();
    await service.loadInstalmentForSource(GIFT_CARD);
    expect(service.state).toMatchObject({ isError: true, isLoading: false });
    await service.loadInstalmentForSource(LAPTOP, InstalmentCalculatorType.DEFAULT);
    expect(service.state.isError).toBe(false);
  });

  it('drop an answer that comes after the screen was cleared', async () => {
    const { service } = await start();
    const late = service.loadInstalmentForSource(LAPTOP);
    service.clearState();
    await late;
    expect(service.state.instalment).toBeNull();
  });

  it('keep the saved choice until the customer leaves', async () => {
    const { service, events } = await start();
    service.saveInstalment();
    service.clearState();
    service.loadFinishedInstalment();
    expect(service.state.selectedBank?.provider_code).toBe('wislany');

    await events.trigger(CustomerLeftEvent);
    service.loadFinishedInstalment();
    expect(service.state.selectedBank).toBeNull();
  });
});

describe('leasing', () => {
  const question = { tax: 23, value: 10_000, isNet: true, name: 'Laptop', url: '/laptop', categoryLevel: null };

  it("asks the partner without the customer's session, and tells when it has no answer", async () => {
    const { leasing, sandbox } = await start();
    const sent = vi.spyOn(sandbox, 'fetch');
    await leasing.loadLeasingOffer(question);
    expect(leasing.state.leasingOffer).toMatchObject({ NumberOfRates: 36, MonthlyRateNetValue: 297.22 });
    expect((sent.mock.lastCall![0] as Request).headers.has('authorization')).toBe(false);

    sent.mockResolvedValueOnce(Response.json({}));
    await leasing.loadLeasingOffer(question);
    expect(leasing.state).toMatchObject({ isError: true, isLoading: false });
  });

  it("gives PKO's simulation also when an item can't be leased, and says so", async () => {
    const { leasing } = await start();
    const item = { id: 1, name: 'Kod', quantity: 1, netPrice: 100_000, vatRate: '23', productId: 9006 };
    expect(await leasing.getLeasingOfferForPKO([item])).toMatchObject({ downPaymentAmount: 100 });
    expect(leasing.state.leasignInfoError).toBe(true);
  });
});
