/*
 * Holds the keys by which the services of dynamic forms are bound in the container and injected.
 * Each key carries the type of what it stands for, so asking by it gives a typed service. The
 * service imports are types only and vanish at run time, so using a key loads no service code, and
 * services can import these keys without a circular import.
 */
import { createServiceIdentifier } from '@/framework/ioc';
import type { MobileFileService } from '@/services/device/files/MobileFileService';
import type { AccountContactFormModalService } from './AccountContactFormModalService';
import type { DynamicFormHelperService } from './DynamicFormHelperService';
import type { DynamicFormRepository } from './DynamicFormRepository';
import type { DynamicFormService, FormModelStore } from './DynamicFormService';
import type { QueryBuilderService } from './QueryBuilderService';

/**
 * DynamicFormFieldsService and DynamicFormModelService are typed by their methods rather than by a
 * class, so an application can bind its own.
 */
export const DynamicForms = {
  AccountContactFormModalService: createServiceIdentifier<AccountContactFormModalService>(
    'TKZ0026M01:AccountContactFormModalService',
  ),
  DynamicFormFieldsService: createServiceIdentifier<{ registerFormFields(): void }>(
    'TKZ0026A00:DynamicFormFieldsService',
  ),
  DynamicFormHelperService: createServiceIdentifier<DynamicFormHelperService>('ContactCenter:DynamicFormHelperService'),
  DynamicFormModelService: createServiceIdentifier<FormModelStore>('ContactCenter:DynamicFormModelService'),
  DynamicFormRepository: createServiceIdentifier<DynamicFormRepository>('ContactCenter:DynamicFormRepository'),
  DynamicFormService: createServiceIdentifier<DynamicFormService>('ContactCenter:DynamicFormService'),
  /** Each who asks gets a new one, so that no form sends the photos of another. */
  PhotosOfForm: createServiceIdentifier<MobileFileService>('ContactCenter:PhotosOfForm'),
  QueryBuilderService: createServiceIdentifier<QueryBuilderService>('ContactCenter:QueryBuilderService'),
};
