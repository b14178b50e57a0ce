import { phoneRule } from '@/framework/masks/phoneRule';
import { coreRules, type Rule } from './rules';

/** The rules that forms may name. */
export class ValidationRulesService {
  private readonly fRules = new Map(Object.entries<Rule>({ ...coreRules, phone: (text) => phoneRule.validate(text) }));

  /** Replaces the rule that had the name. */
  addRule(name: string, rule: Rule): void {
    this.fRules.set(name, rule);
  }

  addRules(rules: Record<string, Rule>): void {
    for (const [name, rule] of Object.entries(rules)) this.addRule(name, rule);
  }

  /** Lets a package add its own. */
  use(plugin: (rules: ValidationRulesService) => void): void {
    plugin(this);
  }

  /** As they are before anything is added or replaced. */
  getCoreRules(): Record<string, Rule> {
    return { ...coreRules };
  }

  getRule(name: string): Rule {
    const rule = this.fRules.get(name);
    if (!rule) throw new Error(`There is no validation rule "${name}"`);
    return rule;
  }
}
