import { Korvo } from '@/framework/identifiers';
import type { Container } from '@/framework/ioc';
import { PerformanceLog } from '@/framework/utils/time/PerformanceLog';
import { CookieStorage } from './CookieStorage';
import { HTMLInjector } from './HTMLInjector';
import { LocalStorageCacheDriver } from './LocalStorageCacheDriver';
import { SecureStorage } from './SecureStorage';
import { UserStorage } from './UserStorage';

export function coreStorageLoader(container: Container): void {
  container.bind(Korvo.PerformanceLog, PerformanceLog);
  container.bind(Korvo.HTMLInjector, HTMLInjector);
  container.bind(Korvo.CacheDriver, LocalStorageCacheDriver);
  container.bind(Korvo.UserStorage, UserStorage);
  container.bind(Korvo.CookieStorage, CookieStorage);
  container.bind(Korvo.SecureStorage, SecureStorage);
}
