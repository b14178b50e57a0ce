import { nameIn } from '../model/hostileText';
import { banksFor } from '../model/payment/instalments';
import { plural } from '../model/text';
import type { Grosze, World } from '../world';

/** What the banks offer for an amount. */
export function instalmentsRecord(world: World, total: Grosze, banks = banksFor(total)) {
  return {
    order_total: total,
    elements: banks.map((bank) => ({
      provider_id: bank.id,
      provider_name: nameIn(world, bank.name),
      provider_code: bank.code,
      options: bank.plans.map((plan) => ({
        option_id: plan.id,
        option_name: plan.name,
        minimal_first_payment_percent: plan.firstPayment,
        disable_change_first_payment: plan.firstPayment > 0,
        additional_information1: `<p>Wniosek do ${bank.name} wypełnisz po złożeniu zamówienia. Decyzję dostaniesz zwykle w kilkanaście minut.</p>`,
        additional_information2: '<p>W sklepie wniosek wypełni z Tobą sprzedawca. Weź ze sobą dowód osobisty.</p>',
        installments: plan.months.map((months, index) => ({
          installment_id: plan.id * 100 + months,
          installments_number: months,
          installments_number_name: `${months} ${plural(months, 'rata', 'raty', 'rat')}`,
          interest_on_loan: plan.interest,
          display_by_scope: true,
          display_on_calculator: true,
          is_default: index === 0,
          is_default_on_mini_form: index === 0,
        })),
      })),
    })),
  };
}
