import { BaseComponent, inject, Prop } from '@/framework/components';
import { openQuestion } from '@/services/help/accordions';
import type { HelpCenterService } from '@/services/help/HelpCenterService';
import { Help } from '@/services/help/identifiers';
import type { HelpPageOptions } from '@/services/help/records';
import { UI } from '@/services/ui/identifiers';
import type { MissingClickHelper } from '@/services/ui/MissingClickHelper';

/** The base of the frames for pages of the help centre, which hold the editors' questions and answers. */
export abstract class HelpPagePart extends BaseComponent {
  @Prop({ type: String, required: true }) readonly title!: string;
  @Prop<HelpPageOptions | null>({ type: Object, default: null }) readonly options!: HelpPageOptions | null;

  /** The frame's own, so that its texts go with it. */
  @inject(Help.HelpCenterService) readonly gHelpCenterService!: HelpCenterService;
  @inject(UI.MissingClickHelper) readonly gMissingClickHelper!: MissingClickHelper;

  /** A second tap would close the answer again. */
  isQuestionOpened = false;

  /** The question that the customer came for, by its number; 0 for none. */
  get scrollTo() {
    return Number(this.options?.queryParams?.scrollTo) || 0;
  }

  protected abstract readonly frame: string;

  /** The texts' own scripts answer to these taps. */
  private get selector() {
    return `.${this.frame} .e-row:has(.faq-arrow)`;
  }

  $created() {
    this.gMissingClickHelper.addMissingClickDisabledQuery(this.selector);
  }

  $beforeDestroy() {
    this.gMissingClickHelper.removeMissingClickDisabledQuery(this.selector);
  }

  protected openQuestion(content: Element) {
    if (this.scrollTo && !this.isQuestionOpened) this.isQuestionOpened = openQuestion(content, this.scrollTo);
  }
}
