import type { Plugin } from 'vue';
import { OnEvent } from '@/framework/events/OnEvent';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { AppService } from '@/framework/app/AppService';
import type { Events } from '@/framework/events/Events';
import { RouteBeforeEnterEvent } from '@/framework/navigation/events';
import { Reactive } from '@/framework/state/stateProperties';
import { LanguageChangedEvent, TranslationsCreatedEvent } from './events';
import { escapeHtml, formatMessage, type MessageParams } from './formatMessage';
import { templateTexts } from './templateTexts';

/** Texts by their full dotted key. */
export type Dictionary = Readonly<Record<string, string>>;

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

  /** Gives the templates of an application their texts. */
  readonly i18n = templateTexts(this);

  @Reactive() currentLang = '';
  /** Nobody shows a text before its dictionary is there, so one that arrives draws nothing anew. */
  private readonly fTexts = new Map<string, string>();
  private fLoaders: DictionaryLoaders = {};
  private readonly fChunks = new Set([FIRST_CHUNK]);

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
    const language = this.currentLang;
    const text = this.fTexts.get(key);
    return text === undefined ? key : formatMessage(text, params, language);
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
    for (const [key, text] of dictionaries.flatMap((dictionary) => Object.entries(dictionary)))
      this.fTexts.set(key, text);
  }
}
