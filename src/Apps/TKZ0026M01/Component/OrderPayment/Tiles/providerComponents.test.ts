import { expect, it } from 'vitest';
import { PaymentProvider } from '@/services/orderPayment/providers/PaymentProvider';
import { ProviderKinds } from '@/services/orderPayment/providers/providerKinds';
import { PROVIDER_COMPONENTS } from './providerComponents';

it('pays each kind of payment by a component of the name that its provider gives, with and without P24', () => {
  const names = Object.values(ProviderKinds).flatMap(({ code }) =>
    [true, false].map((isP24): string => {
      const provider = Object.create(PaymentProvider.prototype, { code: { value: code }, isP24: { value: isP24 } });
      return provider.component;
    }),
  );
  expect(Object.keys(PROVIDER_COMPONENTS).sort()).toEqual([...new Set(names)].sort());
});
