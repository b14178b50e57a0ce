import type {
  SellerTransportMethod,
  TransportGroup,
  TransportRadioBlockItem,
} from '@/services/delivery/contract/records';
import { isDeliverable, TransportTypeCode } from '@/services/delivery/contract/transportCodes';

/** A transport group of the retailer's cart, or one of a seller's transports. */
export type DeliveryOption = Pick<TransportGroup, 'id' | 'name'> & Partial<TransportGroup & SellerTransportMethod>;

export function deliveryTileOf(option: DeliveryOption, shippingNote: string | null): TransportRadioBlockItem {
  const [first] = option.transport ?? [];
  const code = first?.code ?? option.type ?? null;
  const isCourierType = first?.type.code === TransportTypeCode.COURIER;
  const more = String((first ?? option).front_parameters?.delivery_additional_text ?? '');
  const notes = shippingNote ? [shippingNote, more.charAt(0).toLowerCase() + more.slice(1)] : [more];
  return {
    id: option.id,
    name: option.name,
    displayName: first?.display_name ?? null,
    code,
    description: (isCourierType ? first.description : option.description) ?? null,
    drawerText: option.description_label ?? null,
    price: first?.amount ?? option.price ?? null,
    icon: first?.icon ?? option.icon ?? null,
    customIcon: false,
    showEmptyPrice: true,
    plusAccountDiscount: null,
    nameParam: 'transportName',
    isSelected: false,
    isDeliverable: isDeliverable(code),
    isCourierType,
    additionalText: notes.filter(Boolean).join(', '),
    availablePlusAccountPrice: first?.discount?.available_loyalty_price ?? null,
    front_parameters: first?.front_parameters,
  };
}
