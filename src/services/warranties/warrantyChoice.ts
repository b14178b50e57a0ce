import {
  type WarrantyChoice,
  type WarrantyClientType,
  type WarrantyGroupV2,
  type WarrantyOptionV2,
  WarrantyPaymentType,
  type WarrantyTerms,
} from './contract/records';

const { INSTALLMENT, ONE_TIME } = WarrantyPaymentType;

export function emptyChoice(): WarrantyChoice {
  return {
    warrantiesStructure: null,
    warrantiesParams: null,
    selectedPaymentType: INSTALLMENT,
    oneTimeWarrantiesLength: null,
    installmentWarrantiesLength: null,
    warrantyDuration: null,
    selectedWarranty: null,
    selectedGroupId: null,
    selectedWarrantySource: null,
  };
}

export function termsOf(option: WarrantyOptionV2): WarrantyTerms {
  return option.data.warranty;
}

/** The group's options on these terms; a term that isn't given doesn't matter. */
export function optionsOf(
  { services }: WarrantyGroupV2,
  { client, payment }: { client?: WarrantyClientType; payment?: WarrantyPaymentType },
): WarrantyOptionV2[] {
  return services.filter((option) => {
    const { client_type, payment_type } = termsOf(option);
    return (client ?? client_type) === client_type && (payment ?? payment_type) === payment_type;
  });
}

/** Monthly first. */
export function paymentTypesOf(group: WarrantyGroupV2): WarrantyPaymentType[] {
  return [INSTALLMENT, ONE_TIME].filter((payment) => optionsOf(group, { payment }).length > 0);
}

/** Copies of the groups with only the options on these terms, the widest protection first. */
export function groupsOn(
  groups: WarrantyGroupV2[] | null | undefined,
  terms: { client: WarrantyClientType; payment?: WarrantyPaymentType },
  dropsEmpty: boolean,
): WarrantyGroupV2[] {
  return (groups ?? [])
    .map((group) => ({ ...group, services: optionsOf(group, terms) }))
    .filter(({ services }) => !dropsEmpty || services.length > 0)
    .sort((a, b) => b.advantages.length - a.advantages.length);
}

export function groupOf(choice: WarrantyChoice | null, id = choice?.selectedGroupId): WarrantyGroupV2 | null {
  return choice?.warrantiesStructure?.find((group) => group.id === id) ?? null;
}

/** The option that lasts as long, else the first. */
export function closestOption(options: WarrantyOptionV2[], months: number | null): WarrantyOptionV2 | null {
  return options.find((option) => termsOf(option).warranty_duration_in_month === months) ?? options[0] ?? null;
}

export function chooseOption(choice: WarrantyChoice, option: WarrantyOptionV2 | null): void {
  choice.selectedWarranty = option;
  choice.warrantyDuration = option && termsOf(option).warranty_duration_in_month;
}

/** Moves the chosen option to the choice's payment type, within its group. */
export function alignOption(choice: WarrantyChoice, client: WarrantyClientType): void {
  const group = groupOf(choice);
  const options = group ? optionsOf(group, { client, payment: choice.selectedPaymentType }) : [];
  chooseOption(choice, closestOption(options, choice.warrantyDuration));
}

/** Counts the groups that offer each payment type, and gives the type that more of them do; a tie is monthly. */
export function countPaymentTypes(choice: WarrantyChoice, client: WarrantyClientType): WarrantyPaymentType {
  const count = (payment: WarrantyPaymentType) =>
    groupsOn(choice.warrantiesStructure, { client, payment }, true).length;
  choice.installmentWarrantiesLength = count(INSTALLMENT);
  choice.oneTimeWarrantiesLength = count(ONE_TIME);
  return choice.installmentWarrantiesLength < choice.oneTimeWarrantiesLength ? ONE_TIME : INSTALLMENT;
}

export function yearsOf(months: number | null | undefined): number {
  return (months ?? 0) / 12;
}

/** Where the shop keeps the policy's terms; empty without any. */
export function termsPathOf(document: string | null | undefined): string {
  if (!document) return '';
  const path = document.replace(/^\/+/, '');
  return /^files\/\d+\//i.test(path) ? `/products/${path}` : `/${path}`;
}
