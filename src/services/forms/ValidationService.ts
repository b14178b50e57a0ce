import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { TranslationService } from '@/framework/translation/TranslationService';
import { Forms } from './identifiers';
import { parseRules, type Rules } from './rules/parseRules';
import type { ValidationRulesService } from './ValidationRulesService';

/** Texts by rule, in place of the general ones. */
export type RuleMessages = Record<string, string>;

export interface FieldResult {
  field: string;
  valid: boolean;
  /** At most one text: a field stops at the first rule that fails. */
  errors: string[];
  /** That text by its rule. */
  failedRules: RuleMessages;
}

/** An empty field passes unless one of these stands among its rules. */
const RULES_FOR_EMPTY_FIELDS = ['required', 'checked'];

/** Checks what customers enter, in a form or apart from any. */
export class ValidationService {
  @inject(Korvo.TranslationService) readonly gTranslationService!: TranslationService;
  @inject(Forms.ValidationRulesService) readonly gValidationRulesService!: ValidationRulesService;

  /** Checks each value by the rules of its key; without rules it passes. */
  validate(values: Record<string, unknown>, rules: Record<string, Rules | undefined>): FieldResult[] {
    return Object.entries(values).map(([field, value]) => this.validateField({ field, value, rules: rules[field] }));
  }

  checkValidationResults(results: FieldResult[]): boolean {
    return results.every(({ valid }) => valid);
  }

  /** The texts of all failed fields by field. */
  compactErrors(results: FieldResult[]): { valid: boolean; errors: Record<string, string[]> } {
    const failed = results.filter(({ valid }) => !valid);
    return {
      valid: failed.length === 0,
      errors: Object.fromEntries(failed.map(({ field, errors }) => [field, errors])),
    };
  }

  validateField(input: { field: string; value: unknown; rules?: Rules; messages?: RuleMessages }): FieldResult {
    const { field, messages = {} } = input;
    const text = textOf(input.value);
    const rules = parseRules(input.rules ?? '');
    const isSkipped = text === '' && !rules.some(([name]) => RULES_FOR_EMPTY_FIELDS.includes(name));

    for (const [name, parameters] of isSkipped ? [] : rules) {
      if (this.gValidationRulesService.getRule(name)(text, ...parameters)) continue;
      const message = messages[name] || this.getMessage(field, name, parameters[0]);
      return { field, valid: false, errors: [message], failedRules: { [name]: message } };
    }
    return { field, valid: true, errors: [], failedRules: {} };
  }

  /** The field's own text for the rule, or the rule's. */
  private getMessage(field: string, rule: string, limit: unknown): string {
    const fieldKey = `Form.validation.fields.${field}`;
    const values = { field: this.gTranslationService.translate(fieldKey), limit, count: limit };
    const ownKey = `${fieldKey}.${rule}`;
    const own = this.gTranslationService.translate(ownKey, values);
    return own === ownKey ? this.gTranslationService.translate(`Form.validation.messages.${rule}`, values) : own;
  }
}

/** A chosen option counts as its value; nothing, "no" and an option that stands for neither are empty. */
function textOf(value: unknown): string {
  const isOption = typeof value === 'object' && value !== null && 'value' in value;
  const entered = isOption ? value.value || '' : value;
  return entered === undefined || entered === null || entered === false ? '' : String(entered);
}
