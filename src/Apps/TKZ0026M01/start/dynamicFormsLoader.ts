import type { Container } from '@/framework/ioc';
import { DynamicForms } from '@/services/dynamicForms/identifiers';
import { dynamicFormsLoader as servicesLoader } from '@/services/dynamicForms/loader';
import { DynamicFormFieldsService } from '../Component/DynamicForm/DynamicFormFieldsService';

export function dynamicFormsLoader(container: Container): void {
  container.use(servicesLoader);
  container.bind(DynamicForms.DynamicFormFieldsService, DynamicFormFieldsService);
}
