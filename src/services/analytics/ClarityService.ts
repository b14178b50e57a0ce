/*
 * Follows the customer's analytics consent with the recorder. Either event can bring a change, so
 * the handler compares the consent with what it last acted on and then initializes, resumes or
 * pauses.
 */
import { Capacitor } from '@capacitor/core';
import type { AppService } from '@/framework/app/AppService';
import { Clarity } from '@/framework/device/trackingPlugins';
import { FrontReadyEvent } from '@/framework/events/appEvents';
import { OnEvent } from '@/framework/events/OnEvent';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import type { CookieStorage } from '@/framework/storage/CookieStorage';
import { ConsentGroup, getActiveGroups } from '@/services/cookies/banner';
import { OneTrustReadyEvent } from '@/services/cookies/events';

/** Records how screens are used, on Android phones whose customer agrees to be measured. */
export class ClarityService {
  @inject(Korvo.AppService) readonly gAppService!: AppService;
  @inject(Korvo.CookieStorage) readonly gCookieStorage!: CookieStorage;
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;

  private fIsStarted = false;
  private fIsRecording = false;

  @OnEvent(FrontReadyEvent)
  @OnEvent(OneTrustReadyEvent)
  async followConsent(): Promise<void> {
    const projectId = this.gAppService.getConfig().analytics.clarityProjectId;
    const isAllowed = getActiveGroups(this.gCookieStorage).includes(ConsentGroup.ANALYTICS);
    // Recording starts out as false, so without consent the first run ends here and nothing is
    // initialized.
    if (!projectId || isAllowed === this.fIsRecording || Capacitor.getPlatform() !== 'android') return;
    // Set before the awaits, so that a second event arriving meanwhile with the same consent
    // returns above.
    this.fIsRecording = isAllowed;
    try {
      if (!isAllowed) await Clarity.pause();
      else if (this.fIsStarted) await Clarity.resume();
      else {
        // Initialization is attempted once: consent given, withdrawn and given again leads to
        // `initialize`, `pause`, `resume`.
        this.fIsStarted = true;
        await Clarity.initialize({ projectId });
      }
    } catch (error) {
      this.gLogger.warn('ClarityService', 'Cannot follow the consent', error);
    }
  }
}
