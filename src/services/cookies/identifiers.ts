/*
 * Makes the keys by which the container finds the two consent services. The imports are types
 * only, so using a key loads neither class.
 */
import { createServiceIdentifier } from '@/framework/ioc';
import type { CookiesPolicyService } from './CookiesPolicyService';
import type { OneTrustService } from './OneTrustService';

export const Cookies = {
  CookiesPolicyService: createServiceIdentifier<CookiesPolicyService>('TKZ0026M01:CookiesPolicyService'),
  OneTrustService: createServiceIdentifier<OneTrustService>('TKZ0026M01:OneTrustService'),
};
