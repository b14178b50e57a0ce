/*
 * Binds the form services to their identifiers. It has to run before one of them is asked for, as
 * `ValidationService` gets its rules by injection from the same container.
 */
import type { Container } from '@/framework/ioc';
import { Forms } from './identifiers';
import { InputVersionService } from './InputVersionService';
import { ValidationRulesService } from './ValidationRulesService';
import { ValidationService } from './ValidationService';

export function formsLoader(container: Container): void {
  container.bind(Forms.InputVersionService, InputVersionService);
  container.bind(Forms.ValidationRulesService, ValidationRulesService);
  container.bind(Forms.ValidationService, ValidationService);
}
