import type { Plugin } from 'vue';

/** The first texts are there. */
export class TranslationsCreatedEvent {
  i18n!: Plugin;
  currentLang!: string;
}

/** The texts are now in another language. */
export class LanguageChangedEvent {
  currentLang!: string;
}
