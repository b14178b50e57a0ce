import { shallowReactive } from 'vue';
import { escapeHtml, formatMessage, type MessageParams } from './formatMessage';
import { templateTexts } from './templateTexts';
import { typesetHtml } from './typeset';

/** Texts by their full dotted key. */
export type Dictionary = Readonly<Record<string, string>>;

/** Holds the texts of each language and fills them in. A key without a text comes back as it stands. */
export class I18nCompat {
  /** Gives the templates of an application their texts. */
  readonly instance = templateTexts(this);

  private readonly fState = shallowReactive({ locale: '' });
  /** Nobody shows a text before its dictionary is there, so one that arrives draws nothing anew. */
  private readonly fMessages = new Map<string, Dictionary>();

  get locale(): string {
    return this.fState.locale;
  }

  set locale(locale: string) {
    this.fState.locale = locale;
  }

  /** In place of all that the language had. */
  setLocaleMessage(locale: string, messages: Dictionary): void {
    this.fMessages.set(locale, messages);
  }

  t(key: string, params: MessageParams = {}): string {
    const text = this.fMessages.get(this.locale)?.[key];
    return typeof text === 'string' ? formatMessage(text, params, this.locale) : key;
  }

  /** The form of the text that fits the count, which also fills the place `{count}`. */
  tc(key: string, count: number, params: MessageParams = {}): string {
    return this.t(key, { ...params, count });
  }

  /** For a text that is shown as HTML: what fills its places is shown as plain text all the same. */
  tHtml(key: string, params: MessageParams = {}): string {
    const escaped = Object.entries(params).map(([name, value]) => [name, escapeHtml(String(value ?? ''))]);
    return typesetHtml(this.t(key, Object.fromEntries(escaped) as MessageParams));
  }
}
