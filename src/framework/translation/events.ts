/** The texts are now in another language. */
export class LanguageChangedEvent {
  currentLang!: string;
}
