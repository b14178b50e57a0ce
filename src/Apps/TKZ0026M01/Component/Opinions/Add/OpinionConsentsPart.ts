import { OpinionDraftPart } from './OpinionDraftPart';

/** The consents of an opinion. */
export abstract class OpinionConsentsPart extends OpinionDraftPart {
  /** The opinion app sends the tags of its HTML as character references. */
  decoded(html = ''): string {
    const area = document.createElement('textarea');
    area.innerHTML = html;
    return area.value;
  }
}
