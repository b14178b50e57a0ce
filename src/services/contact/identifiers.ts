/*
 * Gives each modal of the contact screen the key by which the container knows it. The classes come
 * in as types only, so importing this module loads none of them; the loader does that.
 */
import { createServiceIdentifier } from '@/framework/ioc';
import type { AccountContactIllegalContentModalService } from './AccountContactIllegalContentModalService';
import type {
  AccountContactBusinessModalService,
  AccountContactDataModalService,
  AccountContactDSAModalService,
} from './ContentModalService';

/**
 * Three of the classes share one base and differ in their zone, so it is the key that decides
 * which text a modal shows.
 */
export const Contact = {
  AccountContactBusinessModalService: createServiceIdentifier<AccountContactBusinessModalService>(
    'TKZ0026M01:AccountContactBusinessModalService',
  ),
  AccountContactDataModalService: createServiceIdentifier<AccountContactDataModalService>(
    'TKZ0026M01:AccountContactDataModalService',
  ),
  AccountContactDSAModalService: createServiceIdentifier<AccountContactDSAModalService>(
    'TKZ0026M01:AccountContactDSAModalService',
  ),
  AccountContactIllegalContentModalService: createServiceIdentifier<AccountContactIllegalContentModalService>(
    'TKZ0026M01:AccountContactIllegalContentModalService',
  ),
};
