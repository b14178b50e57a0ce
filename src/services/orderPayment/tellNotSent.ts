import type { TranslationService } from '@/framework/translation/TranslationService';
import type { SnackbarService } from '@/services/ui/SnackbarService';

interface Notifier {
  gSnackbarService: SnackbarService;
  gTranslationService: TranslationService;
}

const TIME_TO_READ = 10_000;

/** Without a network nothing has left the phone: neither the code nor the card has failed, and both can be used again. */
export function tellNotSent({ gSnackbarService, gTranslationService }: Notifier): void {
  const message = gTranslationService.translate('Marketplace.Confirmation.Payment.NotSent');
  gSnackbarService.error({ message, timeout: TIME_TO_READ });
}

/** The operator never took the card, so nobody has tried to charge it. */
export function tellUnreachable({ gSnackbarService, gTranslationService }: Notifier): void {
  const message = gTranslationService.translate('Marketplace.Confirmation.Payment.Unreachable');
  gSnackbarService.error({ message, timeout: TIME_TO_READ });
}
