import type { AppService } from '@/framework/app/AppService';
import { OnEvent } from '@/framework/events/OnEvent';
import { OnInit } from '@/framework/events/OnInit';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import { Reactive } from '@/framework/state/stateProperties';
import type { CookieStorage } from '@/framework/storage/CookieStorage';
import type { TranslationService } from '@/framework/translation/TranslationService';
import { toHex } from '@/framework/utils/text/toHex';
import { TabClickedEvent } from '@/services/navigation/events';
import { UI } from '@/services/ui/identifiers';
import type { NotificationService } from '@/services/ui/NotificationService';
import { DEVELOPER_COOKIE, type ToolbarModal } from './constants';

const TAPS = 7;
/** Milliseconds between two taps that belong together. */
const LONGEST_PAUSE = 1000;

/** The lock of the developer mode, and what of the toolbar is open. All that customers load of it but the recorder. */
export class ToolbarService {
  @inject(Korvo.AppService) readonly gAppService!: AppService;
  @inject(Korvo.CookieStorage) readonly gCookieStorage!: CookieStorage;
  @inject(Korvo.TranslationService) readonly gTranslationService!: TranslationService;
  @inject(UI.NotificationService) readonly gNotificationService!: NotificationService;

  @Reactive() private readonly fState = {
    /** Switched on in this run. */
    isToolbarActive: false,
    isToolbarDrawerOpen: false,
    isToolbarCodeDrawerOpen: false,
    isToolbarDeepLinksDrawerOpen: false,
    /** Quick taps on the home tab, one after the other. */
    tapCounter: 0,
    lastClick: 0,
    activeModal: null as ToolbarModal | null,
  };
  /** A cookie tells nobody that it has changed. */
  @Reactive() private fSwitches = 0;

  get state(): Readonly<typeof this.fState> {
    return this.fState;
  }

  get isActive(): boolean {
    return this.fSwitches >= 0 && (this.fState.isToolbarActive || Boolean(this.gCookieStorage.get(DEVELOPER_COOKIE)));
  }

  get modalComponent(): ToolbarModal | null {
    return this.fState.activeModal;
  }

  /** The data layer's recorder comes later, and lists what was pushed from the start on. */
  @OnInit()
  keepDataLayer(): void {
    if (this.isActive) (window as { dataLayer?: unknown[] }).dataLayer ??= [];
  }

  @OnEvent(TabClickedEvent)
  setDeveloperModeCounter({ tabName }: TabClickedEvent): void {
    const now = Date.now();
    const isQuick = now - this.fState.lastClick <= LONGEST_PAUSE;
    if (tabName !== 'home') this.fState.tapCounter = 0;
    else this.fState.tapCounter = isQuick ? Math.min(this.fState.tapCounter + 1, TAPS) : 1;
    this.fState.lastClick = now;
    // A build without a code has nothing to ask for.
    const hasCode = this.gAppService.getConfig().toolbar.codeDigest !== '';
    if (this.fState.tapCounter < TAPS || this.isActive || !hasCode) return;
    this.fState.tapCounter = 0;
    this.fState.isToolbarCodeDrawerOpen = true;
  }

  setDeveloperMode(isOn: boolean): void {
    this.fState.isToolbarActive = isOn;
    if (isOn) {
      this.gCookieStorage.set(DEVELOPER_COOKIE, 'true');
      const message = this.gTranslationService.translate('Toolbar.Toast.ActiveDeveloperMode');
      void this.gNotificationService.toast({ message, color: 'success' });
    } else {
      this.gCookieStorage.set(DEVELOPER_COOKIE, 'false', -1);
      this.fState.tapCounter = 0;
    }
    this.fSwitches += 1;
  }

  toggleToolbarDrawer(): void {
    this.fState.isToolbarDrawerOpen = !this.fState.isToolbarDrawerOpen;
  }

  toggleToolbarCodeDrawer(): void {
    this.fState.isToolbarCodeDrawerOpen = !this.fState.isToolbarCodeDrawerOpen;
  }

  setToolbarDeepLinksDrawer(isOpen: boolean): void {
    this.fState.isToolbarDeepLinksDrawerOpen = isOpen;
  }

  openModal(name: ToolbarModal): void {
    this.fState.activeModal = name;
  }

  closeModal(): void {
    this.fState.activeModal = null;
  }

  /** Switches the developer mode on when the code is the one of this build. A wrong one changes nothing. */
  async checkToolbarCode(code: string): Promise<void> {
    const digest = await crypto.subtle.digest('SHA-256', new TextEncoder().encode(code));
    if (this.checkHash(toHex(digest))) this.setDeveloperMode(true);
  }

  checkHash(digest: string): boolean {
    const { codeDigest } = this.gAppService.getConfig().toolbar;
    return codeDigest !== '' && digest === codeDigest;
  }
}
