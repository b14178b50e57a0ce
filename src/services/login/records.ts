import type { TokenAnswer } from '@/api/records';

export enum LoginMethod {
  FACEBOOK = 'facebook',
  GOOGLE = 'google',
  APPLE = 'apple',
  EMAIL = 'email',
}

export type SocialLoginMethod = Exclude<LoginMethod, LoginMethod.EMAIL>;

/** Why a login with a password failed. */
export const LoginErrorCode = {
  UNAUTHORIZED: 'UNAUTHORIZED',
  VALIDATION_ERROR: 'VALIDATION_ERROR',
  UNKNOWN_ERROR: 'UNKNOWN_ERROR',
  BAD_CAPTCHA: 'BAD_CAPTCHA',
  NOT_CONFIRMED: 'CUSTOMER_EMAIL_NOT_CONFIRMED',
} as const;

export const RegistrationErrorCode = {
  VALIDATION_ERROR: 'VALIDATION_ERROR',
  CAPTCHA_REQUIRED: 'CAPTCHA_REQUIRED',
  UNKNOWN_ERROR: 'UNKNOWN_ERROR',
  BAD_CAPTCHA: 'BAD_CAPTCHA',
} as const;

export interface LoginAnswer extends TokenAnswer {
  /** After a biometric login: the code for the next one. */
  authorization_code?: string;
}

export interface RegistrationRequest {
  email: string;
  captcha: string;
  first_name: string;
  last_name: string;
  plain_password: string;
  consent_form: { ids: number[] };
}

/** What the phone's keychain holds in place of a password. */
export interface BiometryData {
  authorizationCode: string;
  /** Whom the code logs in. */
  profileId: number;
}

/** A wish to enable the biometric login that waits for the phone to be able to. */
export interface PendingBiometry {
  refreshToken: string;
  profileId: number;
}
