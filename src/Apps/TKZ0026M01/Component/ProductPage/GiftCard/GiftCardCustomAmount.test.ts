import { expect, it, vi } from 'vitest';
import { type App, defineComponent, h, nextTick, type Slots } from 'vue';
import { mountComponent } from '@/Core/UI/testing/mountComponent';
import { ProductPage } from '@/services/productPage/identifiers';
import { openPage } from '@/services/productPage/testing/openPage';
import GiftCardCustomAmount from './GiftCardCustomAmount.vue';

vi.mock('@/Core/Forms/Component/FormElement.vue', () => ({
  default: { render: ({ $slots }: { $slots: Slots }) => h('div', $slots.default?.()) },
}));

const field = defineComponent({
  props: ['modelValue'],
  emits: ['update:modelValue'],
  setup: (props, { emit }) => {
    const handleInput = ({ target }: Event) => emit('update:modelValue', (target as HTMLInputElement).value);
    return () => h('input', { value: props.modelValue, onInput: handleInput });
  },
});

it('sells the amount that was typed or chosen last', async () => {
  const { page } = await openPage();
  const card = page.get(ProductPage.ProductShowNewGiftCardService);
  card.showCustomInput();
  const { find } = mountComponent(GiftCardCustomAmount, {
    container: page,
    props: { isNewGiftCard: true, minimumAmount: 20, maximumAmount: 500 },
    install: (app: App) =>
      app
        .component('UIInput', field)
        .component('UIButton', { render: () => null })
        .component('UIIcon', {}),
  });
  const input = find<HTMLInputElement>('input');
  const leave = () => input.dispatchEvent(new Event('blur'));

  input.value = '900';
  input.dispatchEvent(new Event('input'));
  await nextTick();
  leave();
  expect(card.amount).toBe(50_000);

  card.selectedPrice = 200;
  await nextTick();
  leave();
  expect(card.amount).toBe(20_000);
});
