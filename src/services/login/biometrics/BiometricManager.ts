import { Capacitor } from '@capacitor/core';
import { FrontReadyEvent, ResumeApplicationEvent } from '@/framework/events/appEvents';
import type { Events } from '@/framework/events/Events';
import { OnEvent } from '@/framework/events/OnEvent';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Reactive } from '@/framework/state/stateProperties';
import type { TranslationService } from '@/framework/translation/TranslationService';
import {
  BiometricAuthenticationFailedEvent,
  BiometricAuthenticationSuccessEvent,
  BiometricAvailabilityCheckedEvent,
} from '../events';

const loadPlugin = () => import('@aparajita/capacitor-biometric-auth');

/** The phone's fingerprint or face recognition, if it is a strong one: a photo may pass for a face with the others. */
export class BiometricManager {
  @inject(Korvo.Events) readonly gEvents!: Events;
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Korvo.TranslationService) readonly gTranslationService!: TranslationService;

  @Reactive() private readonly fState = { isAvailable: false };
  private fLastCheck: Promise<unknown> = Promise.resolve();

  get state(): Readonly<typeof this.fState> {
    return this.fState;
  }

  /** The customer may have added or removed a finger meanwhile. */
  @OnEvent(FrontReadyEvent)
  @OnEvent(ResumeApplicationEvent)
  async onFrontReady(): Promise<void> {
    if (Capacitor.isNativePlatform()) await this.checkAvailability();
    else this.gLogger.info('BiometricManager:onFrontReady', 'Biometric login is not supported on web platform');
  }

  async checkAvailability(): Promise<void> {
    const check = this.askPhone();
    this.fLastCheck = check;
    this.gEvents.publish(BiometricAvailabilityCheckedEvent, { result: await check });
  }

  /** Completes when `state` holds the answer to the check that is under way. */
  async waitForCheck(): Promise<void> {
    await this.fLastCheck;
  }

  /** Shows the phone's prompt; completes when those who listen have acted on its outcome. */
  async authenticate(): Promise<void> {
    if (!this.fState.isAvailable) return;
    const t = (key: string) => this.gTranslationService.translate(key);
    try {
      const { AndroidBiometryStrength, BiometricAuth } = await loadPlugin();
      await BiometricAuth.authenticate({
        androidBiometryStrength: AndroidBiometryStrength.strong,
        cancelTitle: t('Customer.BiometricLoginNativeDrawer.Cancel'),
        androidTitle: t('Customer.BiometricLoginNativeDrawer.Heading'),
        androidSubtitle: t('Customer.BiometricLoginNativeDrawer.SubHeading'),
        // An iPhone with Touch ID says it. Android would say it twice.
        reason: Capacitor.getPlatform() === 'ios' ? t('Customer.BiometricLoginNativeDrawer.SubHeading') : undefined,
      });
    } catch (error) {
      this.gLogger.warn('BiometricManager:authenticate', 'Biometric authentication failed', error);
      await this.gEvents.trigger(BiometricAuthenticationFailedEvent, { errorCode: (error as { code?: string }).code });
      return;
    }
    await this.gEvents.trigger(BiometricAuthenticationSuccessEvent);
  }

  private async askPhone(): Promise<string> {
    try {
      const { BiometricAuth } = await loadPlugin();
      const answer = await BiometricAuth.checkBiometry();
      this.fState.isAvailable = answer.strongBiometryIsAvailable;
      return JSON.stringify(answer);
    } catch (error) {
      this.gLogger.warn('BiometricManager:checkAvailability', 'Cannot check biometrics', error);
      this.fState.isAvailable = false;
      return '';
    }
  }
}
