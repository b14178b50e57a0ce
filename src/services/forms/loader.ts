import type { Container } from '@/framework/ioc';
import { Forms } from './identifiers';
import { ValidationRulesService } from './ValidationRulesService';
import { ValidationService } from './ValidationService';

export function formsLoader(container: Container): void {
  container.bind(Forms.ValidationRulesService, ValidationRulesService);
  container.bind(Forms.ValidationService, ValidationService);
}
