import type { Plugin } from 'vue';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { AppService } from '@/framework/app/AppService';
import type { Events } from '@/framework/events/Events';
import { Reactive } from '@/framework/state/stateProperties';
import { LanguageChangedEvent } from './events';
import { escapeHtml, formatMessage, type MessageParams } from './formatMessage';
import { templateTexts } from './templateTexts';

/** Texts by their full dotted key. */
export type Dictionary = Readonly<Record<string, string>>;

/** Loads the texts of each language. */
export type DictionaryLoaders = Record<string, () => Promise<{ default: Dictionary }>>;

/**
 * Every text that the application shows. A key without a text is shown as it stands, which lets
 * callers pass on texts and keys that the platform sends.
 *
 * Templates have the same as `$t`, `$tc` and `$tHtml`.
 */
export class TranslationService {
  @inject(Korvo.AppService) readonly gAppService!: AppService;
  @inject(Korvo.Events) readonly gEvents!: Events;

  /** Gives the templates of an application their texts. */
  readonly i18n = templateTexts(this);

  @Reactive() currentLang = '';
  @Reactive() private fTexts: Dictionary = {};
  private fLoaders: DictionaryLoaders = {};

  translate(key: string, params: MessageParams = {}): string {
    const text = this.fTexts[key];
    return text === undefined ? key : formatMessage(text, params, this.currentLang);
  }

  /** The form of the text that fits the count, which also fills the place `{count}`. */
  translateChoice(key: string, count: number, params: MessageParams = {}): string {
    return this.translate(key, { ...params, count });
  }

  /** For a text that is shown as HTML: what fills its places is shown as plain text all the same. */
  translateHtml(key: string, params: MessageParams = {}): string {
    const escaped = Object.entries(params).map(([name, value]) => [name, escapeHtml(String(value ?? ''))]);
    return this.translate(key, Object.fromEntries(escaped) as MessageParams);
  }

  use(loaders: DictionaryLoaders): void {
    this.fLoaders = loaders;
  }

  /** Loads the texts, without which no application should be mounted, and returns `i18n`. */
  async createTranslations(): Promise<Plugin> {
    await this.setLanguage(this.gAppService.getConfig().translations.defaultLang);
    return this.i18n;
  }

  async changeLanguage(language: string): Promise<void> {
    if (language === this.currentLang) return;
    if (!this.gAppService.getConfig().translations.supportedLangs.includes(language)) {
      throw new Error('Language not supported - changing to app default');
    }
    await this.setLanguage(language);
    document.documentElement.lang = language;
    await this.gEvents.trigger(LanguageChangedEvent, { currentLang: language });
  }

  private async setLanguage(language: string): Promise<void> {
    const { default: texts } = await this.fLoaders[language]();
    this.fTexts = Object.freeze({ ...this.fTexts, ...texts });
    this.currentLang = language;
  }
}
