import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { InputMask } from '@/framework/masks/inputMasks';
import type { MaskService } from '@/framework/masks/MaskService';
import { MaskName } from '@/services/forms/MaskName';
import type { DynamicFieldRecord } from './records';

interface FieldKind {
  rule?: string;
  inputType?: string;
  mask?: string;
}

const KINDS: Record<string, FieldKind | undefined> = {
  name: { rule: 'name' },
  surname: { rule: 'name' },
  account_number: { rule: 'account_number', mask: MaskName.ACCOUNT_NUMBER },
  email: { rule: 'email', inputType: 'email' },
  phone: { rule: 'phone', inputType: 'tel', mask: MaskName.PHONE },
  contact_phone: { rule: 'phone', mask: MaskName.PHONE },
  postcode: { rule: 'postal', mask: MaskName.POSTCODE },
  price: { rule: 'price' },
  nip: { rule: 'nip', mask: MaskName.NIP },
  marketplace_seller_id: { mask: MaskName.SELLER_ID },
};

/** What a kind of field asks of its text. */
export class DynamicFormHelperService {
  @inject(Korvo.MaskService) readonly gMaskService!: MaskService;

  getRules(field: DynamicFieldRecord): string | null {
    return kindOf(field).rule ?? null;
  }

  getInputType(field: DynamicFieldRecord): string {
    return kindOf(field).inputType ?? 'text';
  }

  getInputMask(field: DynamicFieldRecord): InputMask | null {
    const { mask } = kindOf(field);
    return mask ? this.gMaskService.getMask(mask) : null;
  }
}

function kindOf({ html_options }: DynamicFieldRecord): FieldKind {
  const type = html_options?.type ?? 'text';
  return (Object.hasOwn(KINDS, type) && KINDS[type]) || {};
}
