import { OnDispose } from '@/framework/events/OnDispose';

/** Tells when the customer comes back to an application that was in the background for long. */
export class UserInactivityService {
  private fLastActiveTime = Date.now();
  private fListener?: AbortController;

  get lastActiveTime(): number {
    return this.fLastActiveTime;
  }

  /** `threshold` is milliseconds. A later callback takes this one's place. */
  setupVisibilityChangeListener(callback: () => void, threshold: number): void {
    this.handleDispose();
    this.fListener = new AbortController();
    const handleChange = () => {
      if (document.hidden) this.fLastActiveTime = Date.now();
      else if (Date.now() - this.fLastActiveTime > threshold) callback();
    };
    document.addEventListener('visibilitychange', handleChange, { signal: this.fListener.signal });
  }

  @OnDispose()
  handleDispose(): void {
    this.fListener?.abort();
  }
}
