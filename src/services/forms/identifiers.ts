/*
 * Gives the form services the keys by which they are bound and injected. The classes are imported
 * as types only, so they can import these keys without a cycle at run time.
 */
import { createServiceIdentifier } from '@/framework/ioc';
import type { InputVersionService } from './InputVersionService';
import type { ValidationRulesService } from './ValidationRulesService';
import type { ValidationService } from './ValidationService';

export const Forms = {
  InputVersionService: createServiceIdentifier<InputVersionService>('TKZ0026A00:InputVersionService'),
  ValidationRulesService: createServiceIdentifier<ValidationRulesService>('Forms:ValidationRulesService'),
  ValidationService: createServiceIdentifier<ValidationService>('Forms:ValidationService'),
};
