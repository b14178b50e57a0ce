import { BaseComponent, inject } from '@/framework/components';
import { OnEvent } from '@/framework/events/OnEvent';
import { OneTrustReadyEvent } from '@/services/cookies/events';
import { SyneriseSDKFailedEvent } from '@/services/synerise/events';
import { Synerise } from '@/services/synerise/identifiers';
import type { SyneriseSendEventController } from '@/services/synerise/SyneriseSendEventController';

const LONGEST_WAIT = 5000;

/** A screen that has only what the tracking script brings. It doesn't wait for a script that can't come, nor for long. */
export abstract class AwaitedZone extends BaseComponent {
  @inject(Synerise.SyneriseSendEventController) readonly gSender!: SyneriseSendEventController;

  isWaiting = false;

  private fTimer?: ReturnType<typeof setTimeout>;

  $created() {
    this.wait();
  }

  $beforeDestroy() {
    clearTimeout(this.fTimer);
  }

  @OnEvent(OneTrustReadyEvent)
  @OnEvent(SyneriseSDKFailedEvent)
  wait() {
    this.isWaiting = this.gSender.isEnabled;
    clearTimeout(this.fTimer);
    this.fTimer = setTimeout(() => (this.isWaiting = false), LONGEST_WAIT);
  }
}
