/** A phone or browser on which the customer's account is logged in. */
export interface AssociatedDevice {
  /** What `DeviceIdService.id` is on that device. */
  device_cookie: string;
  /** "DESKTOP" for a computer; anything else is a phone. */
  device_type: string;
  /** Encoded as part of an address. */
  device_label: string;
  /** ISO 8601. */
  last_used: string;
}

/** What the question about a logout asks, and what its answer does. */
export interface AccountSecurityDeviceStrategy {
  readonly title: string;
  openLogoutModal(): void;
  closeLogoutModal(): void;
  /** Never fails: the customer is told how it went. */
  confirmLogout(): Promise<void>;
}

export interface PasswordForm {
  current_password: string;
  new_password: string;
}

export enum CustomerPasswordErrorCode {
  CURRENT_PASSWORD_NOT_VALID = 'CURRENT_PASSWORD_NOT_VALID',
  VALIDATION_FAILED = 'VALIDATION_FAILED',
  UNKNOWN_ERROR = 'UNKNOWN_ERROR',
}
