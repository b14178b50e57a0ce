/*
 * Ties the consent keys to their classes. It must have run on a container before either service is
 * asked for there.
 */
import type { Container } from '@/framework/ioc';
import { CookiesPolicyService } from './CookiesPolicyService';
import { Cookies } from './identifiers';
import { OneTrustService } from './OneTrustService';

export function cookiesLoader(container: Container): void {
  container.bind(Cookies.OneTrustService, OneTrustService);
  container.bind(Cookies.CookiesPolicyService, CookiesPolicyService);
}
