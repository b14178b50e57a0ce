/**
 * Holds the attribute keys for a product's charging data and the Polish texts that stand for yes,
 * no and missing data.
 */
export enum EChargerAttributeNames {
  INCLUDES_CHARGER_ATTRIBUTE_NAME = 'charger_included',
  POWER_DELIVERY_ATTRIBUTE_NAME = 'power_delivery_protocol_support',
  MIN_POWER_ATTRIBUTE_NAME = 'minimum_charging_power_wat',
  MAX_POWER_ATTRIBUTE_NAME = 'maximum_charging_power_wat',
}

export enum EContainsChargerValues {
  YES = 'Tak',
  NO = 'Nie',
}

export enum EHasPowerDeliveryValues {
  YES = 'Tak',
  NO = 'Nie',
}

export enum EChargerNoData {
  NO_DATA = 'Brak danych',
}
