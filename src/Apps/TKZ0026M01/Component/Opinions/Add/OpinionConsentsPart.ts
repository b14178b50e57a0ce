import { Prop } from '@/framework/components';
import type { OpinionService } from '@/services/opinions/OpinionService';
import { OpinionsPart } from '../OpinionsPart';

/** The consents of the page's opinion, or of one among several that a form holds. */
export abstract class OpinionConsentsPart extends OpinionsPart {
  @Prop({ type: Object }) readonly opinionService!: OpinionService | undefined;

  get service(): OpinionService {
    return this.opinionService ?? this.gOpinionService;
  }

  /** The opinion app sends the tags of its HTML as character references. */
  decoded(html = ''): string {
    const area = document.createElement('textarea');
    area.innerHTML = html;
    return area.value;
  }
}
