/*
 * Decides whether a field is shown and required, from its conditions and from its class text. Each
 * rule is compared with the current value of another field, the outcomes are joined by AND or OR,
 * and the field's action turns the result into visibility. Nothing is stored between calls, so
 * callers ask again after a value changes.
 */
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { hasClass } from './classText';
import { ConditionAction, ConditionJoin, DynamicFieldClass } from './records';
import type { ConditionRule, DynamicFieldRecord } from './records';

interface Visibility {
  isVisible: boolean;
  /** Nothing when the condition doesn't speak of that. */
  isRequired?: boolean;
}

/**
 * Looking up values is all that is needed of a form, so a plain object with getValue will do.
 */
interface Values {
  getValue(fieldId: number): string;
}

const TAG = 'DynamicFormField';

/** Tells which fields of a form are shown and required, by what stands in the others. */
export class QueryBuilderService {
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;

  checkVisibilityByConditions({ html_options }: DynamicFieldRecord, model: Values): Visibility {
    const { action, conditions } = html_options?.conditions ?? {};
    const { condition, rules } = conditions ?? {};
    // Without an action, a join or at least one rule the field stays visible, and isRequired stays
    // undefined.
    if (!action || !condition || !rules?.length) return { isVisible: true };
    const outcomes = rules.map((rule) => this.isMet(rule, model));
    return this.generateResult(this.join(outcomes, condition), action);
  }

  checkVisibilityByClass({ html_options }: DynamicFieldRecord): Visibility {
    // Only the whole word counts: "wide is-hidden" hides the field, "is-hidden-label" doesn't.
    return { isVisible: !hasClass(html_options?.class, DynamicFieldClass.HIDDEN) };
  }

  /** Neither its conditions nor the platform hide it. */
  isVisible(field: DynamicFieldRecord, model: Values): boolean {
    return this.checkVisibilityByConditions(field, model).isVisible && this.checkVisibilityByClass(field).isVisible;
  }

  generateResult(outcome: boolean, action: string): Visibility {
    switch (action) {
      case ConditionAction.HIDE:
        return { isVisible: !outcome };
      case ConditionAction.SHOW:
        return { isVisible: outcome };
      case ConditionAction.SHOW_AND_REQUIRE:
        // Shown and required go together, so a field that this action hides is never required by
        // it.
        return { isVisible: outcome, isRequired: outcome };
      case ConditionAction.REQUIRE:
        return { isVisible: true, isRequired: outcome };
      default:
        return { isVisible: true };
    }
  }

  /** A text counts as equal to any of its parts: forms rely on that. */
  private isMet({ field, operator, value }: ConditionRule, model: Values): boolean {
    const current = model.getValue(Number(field));
    // "10" contains "1", so a rule that wants 1 is met by 10, but one that wants 10 isn't met by
    // 1. A rule without a value compares with an empty text, which every text contains: "equal"
    // then holds for anything and "not_equal" for nothing.
    const isEqual = current.includes(String(value ?? ''));
    switch (operator) {
      case 'equal':
        return isEqual;
      case 'not_equal':
        return !isEqual;
      case 'is_empty':
        return current === '';
      case 'is_not_empty':
        return current !== '';
      default:
        this.gLogger.warn(TAG, `Unsupported rule operator: ${operator}`);
        // An unknown operator counts as met, so "show" shows the field and "hide" hides it.
        return true;
    }
  }

  private join(outcomes: boolean[], condition: string): boolean {
    if (condition === ConditionJoin.AND) return outcomes.every(Boolean);
    if (condition === ConditionJoin.OR) return outcomes.some(Boolean);
    this.gLogger.warn(TAG, `Unsupported condition: ${condition}`);
    return true;
  }
}
