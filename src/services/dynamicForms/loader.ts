/*
 * Ties the keys of dynamic forms to the classes behind them, in the container it is given. It
 * imports the classes themselves, so loading this module loads their code too. The bindings have
 * to be made before one of these keys is asked for.
 */
import type { Container } from '@/framework/ioc';
import { MobileFileService } from '@/services/device/files/MobileFileService';
import { AccountContactFormModalService } from './AccountContactFormModalService';
import { DynamicFormHelperService } from './DynamicFormHelperService';
import { DynamicFormRepository } from './DynamicFormRepository';
import { DynamicFormService } from './DynamicFormService';
import { DynamicForms } from './identifiers';
import { QueryBuilderService } from './QueryBuilderService';

export function dynamicFormsLoader(container: Container): void {
  container.bind(DynamicForms.AccountContactFormModalService, AccountContactFormModalService);
  container.bind(DynamicForms.DynamicFormHelperService, DynamicFormHelperService);
  container.bind(DynamicForms.DynamicFormRepository, DynamicFormRepository);
  container.bind(DynamicForms.DynamicFormService, DynamicFormService);
  // Must stay transient, since a shared instance would mix the photos of different forms.
  container.bindTransient(DynamicForms.PhotosOfForm, MobileFileService);
  container.bind(DynamicForms.QueryBuilderService, QueryBuilderService);
}
