import { createServiceIdentifier } from '@/framework/ioc';
import type { ValidationRulesService } from './ValidationRulesService';
import type { ValidationService } from './ValidationService';

export const Forms = {
  ValidationRulesService: createServiceIdentifier<ValidationRulesService>('Forms:ValidationRulesService'),
  ValidationService: createServiceIdentifier<ValidationService>('Forms:ValidationService'),
};
