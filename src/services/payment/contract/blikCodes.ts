/** Whether the code is typed in the application. */
export enum DirectBlikFlag {
  ENABLED = '1',
  DISABLED = '2',
}

export enum BlikStatus {
  SUCCESS = 'success',
  LIMIT_EXCEEDED = 'limitexceeded',
  PENDING = 'pending',
  ERROR = 'error',
}

export const BlikLimits = {
  /** Milliseconds after which the status channel gives up. */
  TIMEOUT: 60_000,
  /** With so many errors a payment takes no further code. */
  MAX_ERRORS: 4,
} as const;

/** As the two operators send them. */
export enum BlikErrorCode {
  BLIK_ERROR = '63',
  DECLINED = '101',
  LONG_TIMEOUT = 'long_timeout',
  NO_FUNDS = '103',
  BLIK_TIMEOUT = '104',
  ERROR_LIMIT = 'error_limit',
  P24_BLIK_ERROR = '28',
  P24_DECLINED = '62',
  P24_LONG_TIMEOUT = '69',
  P24_NO_FUNDS = '61',
  P24_BLIK_TIMEOUT = '70',
  P24_ERROR_LIMIT = '60',
}

export enum BlikErrorKind {
  BLIK_ERROR = 'blik_error',
  DECLINED = 'declined',
  LONG_TIMEOUT = 'long_timeout',
  NO_FUNDS = 'no_funds',
  BLIK_TIMEOUT = 'timeout',
  ERROR_LIMIT = 'error_limit',
  DEFAULT = 'payment_failed',
}

export enum BlikStorageKey {
  BLIK_CODE = 'blikCode',
  BLIK_STATUS = 'blikStatus',
  BLIK_ERROR_CODE = 'blikErrorCode',
  BLIK_ERRORS_COUNTER = 'blikErrorsCounter',
}

const KINDS = ['BLIK_ERROR', 'DECLINED', 'LONG_TIMEOUT', 'NO_FUNDS', 'BLIK_TIMEOUT', 'ERROR_LIMIT'] as const;

export function blikErrorKindOf(code: string | null | undefined): BlikErrorKind {
  const kind = KINDS.find((name) => code === BlikErrorCode[name] || code === BlikErrorCode[`P24_${name}`]);
  return BlikErrorKind[kind ?? 'DEFAULT'];
}
