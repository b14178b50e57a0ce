import { OnEvent } from '@/framework/events/OnEvent';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { AppService } from '@/framework/app/AppService';
import type { Events } from '@/framework/events/Events';
import { RouteBeforeEnterEvent } from '@/framework/navigation/events';
import { LanguageChangedEvent, TranslationsCreatedEvent } from './events';
import type { MessageParams } from './formatMessage';
import { I18nCompat, type Dictionary } from './I18nCompat';

/** For each language, what loads its dictionaries by their names. */
export type DictionaryLoaders = Record<string, Record<string, () => Promise<Dictionary>>>;

/** The dictionary that is there before anything is drawn. */
const FIRST_CHUNK = 'Global';

/**
 * Every text that the application shows. A key without a text is shown as it stands, which lets
 * callers pass on texts and keys that the platform sends.
 *
 * Templates have the same as `$t`, `$tc` and `$tHtml`.
 */
export class TranslationService {
  @inject(Korvo.AppService) readonly gAppService!: AppService;
  @inject(Korvo.Events) readonly gEvents!: Events;

  readonly i18n = new I18nCompat();

  private readonly fTranslations: Record<string, string> = {};
  private fLoaders: DictionaryLoaders = {};
  private readonly fChunks = new Set([FIRST_CHUNK]);

  get currentLang(): string {
    return this.i18n.locale;
  }

  set currentLang(language: string) {
    this.i18n.locale = language;
  }

  get defaultLang(): string {
    return this.gAppService.getConfig().translations.defaultLang;
  }

  get supportedLangs(): string[] {
    return this.gAppService.getConfig().translations.supportedLangs;
  }

  isLangSupported(language: string): boolean {
    return this.supportedLangs.includes(language);
  }

  translate(key: string, params: MessageParams = {}): string {
    return this.i18n.t(key, params);
  }

  /** The form of the text that fits the count, which also fills the place `{count}`. */
  translateChoice(key: string, count: number, params: MessageParams = {}): string {
    return this.i18n.tc(key, count, params);
  }

  /** For a text that is shown as HTML: what fills its places is shown as plain text all the same. */
  translateHtml(key: string, params: MessageParams = {}): string {
    return this.i18n.tHtml(key, params);
  }

  use(loaders: DictionaryLoaders): void {
    this.fLoaders = loaders;
  }

  /** Loads the texts, without which no application should be mounted, and returns `i18n`. */
  async createTranslations(): Promise<I18nCompat> {
    await this.setLanguage(this.defaultLang);
    await this.gEvents.trigger(TranslationsCreatedEvent, { i18n: this.i18n, currentLang: this.currentLang });
    return this.i18n;
  }

  /** Adds a dictionary's texts. False when there is none of that name; fails when it can't be fetched. */
  async loadChunk(name: string): Promise<boolean> {
    const language = this.currentLang || this.defaultLang;
    if (!this.fLoaders[language]?.[name]) return false;
    if (!this.fChunks.has(name)) await this.addTexts(language, [name]);
    this.fChunks.add(name);
    return true;
  }

  /** Where a router leads through the pages, a route may have a dictionary of its name. */
  @OnEvent(RouteBeforeEnterEvent)
  async onRouteBeforeEnter({ route }: RouteBeforeEnterEvent): Promise<void> {
    if (route.name) await this.loadChunk(route.name);
  }

  async changeLanguage(language: string): Promise<void> {
    if (language === this.currentLang) return;
    if (!this.isLangSupported(language)) {
      throw new Error('Language not supported - changing to app default');
    }
    await this.setLanguage(language);
    document.documentElement.lang = language;
    await this.gEvents.trigger(LanguageChangedEvent, { currentLang: language });
  }

  /** Loads the language's texts and shows them; `changeLanguage` also tells everybody. */
  async setLanguage(language: string): Promise<void> {
    await this.addTexts(language, [...this.fChunks]);
    this.currentLang = language;
  }

  /** A dictionary that a language lacks leaves the former texts standing. */
  private async addTexts(language: string, names: string[]): Promise<void> {
    const dictionaries = await Promise.all(names.map(async (name) => (await this.fLoaders[language][name]?.()) ?? {}));
    this.i18n.setLocaleMessage(language, Object.assign(this.fTranslations, ...dictionaries) as Dictionary);
  }
}
