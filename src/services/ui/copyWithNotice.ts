import type { TranslationService } from '@/framework/translation/TranslationService';
import { copyText } from '@/framework/utils/page/copyText';
import type { SnackbarService } from './SnackbarService';

interface Notifier {
  gSnackbarService: SnackbarService;
  gTranslationService: TranslationService;
}

/** Puts the text on the clipboard, and tells the customer how that ended. */
export async function copyWithNotice(
  text: string,
  copiedKey: string,
  services: Notifier,
  params?: Record<string, string>,
): Promise<void> {
  const { gSnackbarService: snackbars, gTranslationService: texts } = services;
  try {
    await copyText(text);
    snackbars.info({ message: texts.translate(copiedKey, params) });
  } catch {
    snackbars.error({ message: texts.translate('Offer.Clipboard.CopyFailed') });
  }
}
