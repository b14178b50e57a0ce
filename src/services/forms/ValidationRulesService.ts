import { coreRules, type Rule } from './rules';

/** The rules that forms may name. */
export class ValidationRulesService {
  private readonly fRules = new Map(Object.entries(coreRules));

  /** Replaces the rule that had the name. */
  addRule(name: string, rule: Rule): void {
    this.fRules.set(name, rule);
  }

  getRule(name: string): Rule {
    const rule = this.fRules.get(name);
    if (!rule) throw new Error(`There is no validation rule "${name}"`);
    return rule;
  }
}
