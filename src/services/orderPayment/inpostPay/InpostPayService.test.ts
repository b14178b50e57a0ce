import { describe, expect, it } from 'vitest';
import { AfterRequestEvent } from '@/api/events';
import { startShop } from '@/Apps/TKZ0026M01/start/testing/startShop';
import { encodeBase64Unicode } from '@/framework/utils/text/base64';
import { CustomerLeftEvent } from '@/services/customer/events';
import { OrderPayment } from '../identifiers';

describe('InPost Pay', () => {
  it.each([
    [encodeBase64Unicode('Koszyk się zmienił'), /^Koszyk się zmienił$/],
    ['%%%', /nie jest już połączony/],
  ])('shows the header %s of any answer', async (header, text) => {
    const { container, events } = await startShop({ chunks: ['OrderPayment'] });
    const headers = new Headers({ 'x-inpost-desync-message': header });
    await events.trigger(AfterRequestEvent, {
      responseData: { headers, url: '', status: 200, body: null, size: 0, responseError: new Error() },
    });
    expect(container.get(OrderPayment.InpostPayService).state.desyncMessage).toMatch(text);
  });

  it('is for those who have its role, and forgets their binding when they leave', async () => {
    const { container, events } = await startShop({ chunks: ['OrderPayment'], customer: 'plus@example.test' });
    const inpost = container.get(OrderPayment.InpostPayService);
    await expect.poll(() => inpost.state.isEnabled).toBe(true);
    expect(await inpost.bindBasket()).toBe(inpost.getBasketBindingApiKey());
    const late = inpost.bindBasket();
    await events.trigger(CustomerLeftEvent);
    expect([inpost.state.isEnabled, await late, inpost.getBasketBindingApiKey()]).toEqual([false, '', undefined]);
  });
});
