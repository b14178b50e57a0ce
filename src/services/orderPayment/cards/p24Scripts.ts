import { loadScript } from '@/framework/utils/page/loadScript';
import { toHex } from '@/framework/utils/text/toHex';
import { within } from '@/framework/utils/time/within';

// What the two scripts of Przelewy24 offer and expect.

export type Tokenization = 'permanent' | 'temporary';

export interface P24Tokenizer {
  render(what: 'form', selector: string, options: object): void;
  tokenize(kind: Tokenization): void;
}

export interface P24Globals {
  Przelewy24CardTokenization?: new (merchantId: number, sessionId: string, signature: string) => P24Tokenizer;
  Przelewy24CardWhileLabelHandler?: { config(options: object): void; main(): void };
}

/** From the frame that holds the card's fields. */
export interface P24Message {
  p24?: boolean;
  type?: string;
  buttons?: Tokenization[];
  status?: boolean;
  data?: { mask?: string; tokenization?: Tokenization; refId?: string; cardType?: string };
}

export const P24Ids = {
  TOKENIZATION_SCRIPT: 'p24-card-tokenization-script',
  VERIFY_SCRIPT: 'verify',
  FORM: 'p24-card-form',
  VERIFICATION: 'thisIsTargetObject',
} as const;

export const P24_HANDLER_READY = 'Przelewy24CardWhileLabelHandlerReady';

/** Milliseconds after which a script that isn't there won't come. */
const PATIENCE = 15_000;

/** Fails also when the operator's host hasn't answered in time. */
export function injectP24Script(url: string, id: string): Promise<void> {
  removeP24Script(id);
  const script = within(PATIENCE, loadScript(url, id), () => Promise.reject(new Error('No answer')));
  return script.catch((cause: unknown) => {
    throw new Error('P24CardPaymentService:Failed to load P24 script', { cause });
  });
}

export function removeP24Script(id: string): void {
  for (const script of document.querySelectorAll(`script#${id}`)) script.remove();
}

/** The operator's domain or a host below it, by a connection that nobody can step into. */
export function isOperatorOrigin(origin: string, domain: string): boolean {
  const [, protocol, host] = /^(https?):\/\/([^/:]+)(?::\d+)?$/.exec(origin) ?? [];
  const isSecure = protocol === 'https' || host === 'localhost' || host === '127.0.0.1';
  return isSecure && Boolean(domain) && (host === domain || host.endsWith(`.${domain}`));
}

export async function signSession(merchantId: number, sessionId: string, crc: string): Promise<string> {
  const text = new TextEncoder().encode(JSON.stringify({ merchantId, sessionId, crc }));
  return toHex(await crypto.subtle.digest('SHA-384', text));
}

/** The look of the frame, which can't read the application's styles. */
export function frameLook(labels: { card: string; exp: string; cvv: string }) {
  const forFields = <T>(value: T) => ({ card: value, cvv: value, exp: value, cardholder: value });
  const edges = ['padding', 'margin'].flatMap((gap) => ['Top', 'Right', 'Bottom', 'Left'].map((side) => gap + side));
  return {
    size: { width: '360px' },
    labels,
    agreement: { contentEnabled: { enabled: false, checkboxEnabled: false } },
    styles: {
      font: { basic: { family: 'Roboto, sans-serif' } },
      colors: forFields('#333'),
      border: {
        ...forFields({ width: '1px', radius: '4px', color: '#888' }),
        form: { width: '0px', radius: '0px', color: '#FFF' },
      },
      background: forFields({ color: '#FFF' }),
    },
    additional: { form: Object.fromEntries(edges.map((edge) => [edge, '0px'])) },
  };
}
