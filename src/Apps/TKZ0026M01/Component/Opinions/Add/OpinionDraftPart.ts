import { Prop } from '@/framework/components';
import type { OpinionService } from '@/services/opinions/OpinionService';
import { OpinionsPart } from '../OpinionsPart';

/** A part of the form for the page's opinion, or for one among several that a form holds. */
export abstract class OpinionDraftPart extends OpinionsPart {
  @Prop({ type: Object }) readonly opinionService!: OpinionService | undefined;

  get service(): OpinionService {
    return this.opinionService ?? this.gOpinionService;
  }

  get form() {
    return this.service.state.form;
  }

  checksOf(field: keyof OpinionService['rules']) {
    return { rules: this.service.rules[field], messages: this.service.messagesOf(field) };
  }
}
