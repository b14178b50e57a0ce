/*
 * Ties the identifiers of the contact modals to their classes.
 */
import type { Container } from '@/framework/ioc';
import { AccountContactIllegalContentModalService } from './AccountContactIllegalContentModalService';
import {
  AccountContactBusinessModalService,
  AccountContactDataModalService,
  AccountContactDSAModalService,
} from './ContentModalService';
import { Contact } from './identifiers';

/**
 * The three modals with editors' texts inject the logger and the CMSService, which are not bound
 * here; the container must have them from elsewhere before one of these modals is used.
 */
export function contactLoader(container: Container): void {
  container.bind(Contact.AccountContactBusinessModalService, AccountContactBusinessModalService);
  container.bind(Contact.AccountContactDataModalService, AccountContactDataModalService);
  container.bind(Contact.AccountContactDSAModalService, AccountContactDSAModalService);
  container.bind(Contact.AccountContactIllegalContentModalService, AccountContactIllegalContentModalService);
}
