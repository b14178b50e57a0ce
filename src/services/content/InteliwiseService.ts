import type { AppService } from '@/framework/app/AppService';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Reactive } from '@/framework/state/stateProperties';
import type { TranslationService } from '@/framework/translation/TranslationService';
import { loadScript } from '@/framework/utils/page/loadScript';
import { UI } from '@/services/ui/identifiers';
import type { SnackbarService } from '@/services/ui/SnackbarService';

const TAG = 'InteliwiseService';
/** Milliseconds after which a chat that isn't there won't come. */
const PATIENCE = 15_000;

/** The chat's window, as its vendor's script offers it. */
interface ChatWidget {
  open(): void;
  close(): void;
  events?: { addListener(name: 'close', callback: () => void): void };
}

declare global {
  interface Window {
    inteliwiseAPI?: { widgets?: { default?: ChatWidget } };
  }

  interface DocumentEventMap {
    inteliwiseWidgetReady: CustomEvent<{ widget?: ChatWidget } | null>;
  }
}

/** The chat with the shop. Its vendor's script is fetched when a customer first asks for it. */
export class InteliwiseService {
  @inject(Korvo.AppService) readonly gAppService!: AppService;
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Korvo.TranslationService) readonly gTranslationService!: TranslationService;
  @inject(UI.SnackbarService) readonly gSnackbarService!: SnackbarService;

  @Reactive() private fState = { isLoaded: false, isLoading: false, isOpen: false };
  private fWidget: ChatWidget | null = null;

  get state(): Readonly<typeof this.fState> {
    return this.fState;
  }

  getDefaultWidget(): ChatWidget | null {
    return window.inteliwiseAPI?.widgets?.default ?? null;
  }

  /** Completes once the chat can be opened; fails when it can't be had, and may be called again then. */
  async loadScript(): Promise<void> {
    this.fState.isLoading = true;
    try {
      // One that came after we had given up is as good.
      if (!this.getDefaultWidget()) await this.fetchWidget();
      this.fWidget = this.getDefaultWidget();
      if (!this.fWidget) throw new Error('Inteliwise widget not found!');
      this.fState.isLoaded = true;
    } finally {
      this.fState.isLoading = false;
    }
  }

  waitForWidgetReady(): Promise<void> {
    return new Promise((resolve) => {
      const handleReady = ({ detail }: DocumentEventMap['inteliwiseWidgetReady']) => {
        detail?.widget?.events?.addListener('close', () => (this.fState.isOpen = false));
        resolve();
      };
      document.addEventListener('inteliwiseWidgetReady', handleReady, { once: true });
    });
  }

  /** Never fails: the customer hears that there is no chat, and the next call tries again. */
  async loadAndOpenWidget(): Promise<void> {
    if (this.fState.isLoading) return;
    try {
      if (!this.fState.isLoaded) await this.loadScript();
      this.openWidget();
    } catch (error) {
      this.gLogger.error(TAG, 'Failed to load Inteliwise script.', error);
      this.gSnackbarService.error({ message: this.gTranslationService.translate('Common.Chat.Failed') });
    }
  }

  openWidget(): void {
    if (!this.fWidget) return;
    this.fWidget.open();
    this.fState.isOpen = true;
  }

  closeWidget(): void {
    this.fWidget?.close();
    this.fState.isOpen = false;
  }

  toggleWidget(): void {
    if (this.fState.isOpen) this.closeWidget();
    else this.openWidget();
  }

  private async fetchWidget(): Promise<void> {
    let timer: ReturnType<typeof setTimeout> | undefined;
    const isReady = this.waitForWidgetReady();
    const isOver = new Promise<never>((_, reject) => {
      timer = setTimeout(() => reject(new Error('The chat does not get ready')), PATIENCE);
    });
    this.gLogger.info(TAG, 'Inteliwise script injected...');
    try {
      await Promise.race([loadScript(this.gAppService.getConfig().chat.script), isOver]);
      this.gLogger.info(TAG, 'Waiting for Inteliwise widget to be ready...');
      await Promise.race([isReady, isOver]);
    } finally {
      clearTimeout(timer);
    }
  }
}
