/*
 * Follows the teacher's voucher alert of one cart line from shown to gone.
 */
import { expect, it } from 'vitest';
import { nextTick } from 'vue';
import { Ondrel } from '@/api/identifiers';
import { mountComponent } from '@/Core/UI/testing/mountComponent';
import { startCart } from '../../../start/testing/startCart';
import { installGlobalComponents } from '../../UI/installGlobalComponents';
import TeachersNotebookInfobox from './TeachersNotebookInfobox.vue';

it('sends teachers to the web shop for their voucher only until the cart has it', async () => {
  const { cart, container } = await startCart([90_190]);
  const props = { cartElement: cart.items[0] };
  const { find } = mountComponent(TeachersNotebookInfobox, { container, props, install: installGlobalComponents });
  expect(find('.ui-alert')).not.toBe(null);
  // Posts straight to the API, past the cart service, so the cart learns of the voucher only from
  // `refresh`. The tick after that lets the component render again before the alert is looked for.
  await container.get(Ondrel.OndrelApiService).post('/carts/payment-codes/voucherForTeacher');
  await cart.refresh();
  await nextTick();
  expect(find('.ui-alert')).toBe(null);
});
