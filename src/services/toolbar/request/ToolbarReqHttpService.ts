import { Reactive } from '@/framework/state/stateProperties';
import { safeJsonParse } from '@/framework/utils/text/safeJsonParse';

/** A text, which stays, or a name that lacks its quotes. */
const TEXT_OR_BARE_KEY = /"(?:\\.|[^"\\])*"|\w+(?=\s*:)/g;

/** Reads a body that was typed by hand. */
export class ToolbarReqHttpService {
  @Reactive() private readonly fState = { payloadErrorMessage: '' };

  get state(): Readonly<typeof this.fState> {
    return this.fState;
  }

  /** Strict and compact JSON. Only what is none is repaired: `name: "a", qty: 2` may do without braces and quotes. */
  formatJSON(text: string): string {
    this.fState.payloadErrorMessage = '';
    const typed = text.trim();
    const known = safeJsonParse(typed);
    if (known !== null) return JSON.stringify(known);
    const whole = typed.startsWith('[')
      ? typed
      : `${typed.startsWith('{') ? '' : '{'}${typed}${typed.endsWith('}') ? '' : '}'}`;
    try {
      const repaired = whole.replace(TEXT_OR_BARE_KEY, (part) => (part.startsWith('"') ? part : `"${part}"`));
      return JSON.stringify(JSON.parse(repaired));
    } catch (error) {
      this.fState.payloadErrorMessage = (error as Error).message;
      throw new Error(this.fState.payloadErrorMessage);
    }
  }
}
