import type { I18nCompat } from './I18nCompat';

/** The first texts are there. */
export class TranslationsCreatedEvent {
  i18n!: I18nCompat;
  currentLang!: string;
}

/** The texts are now in another language. */
export class LanguageChangedEvent {
  currentLang!: string;
}
