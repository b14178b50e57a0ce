import type { AppService } from '@/framework/app/AppService';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { safeJsonParse } from '@/framework/utils/text/safeJsonParse';
import { within } from '@/framework/utils/time/within';
import type { ControlPanelService } from '@/services/common/settings/ControlPanelService';
import { Common } from '../common/identifiers';

/** What the vendor's script puts on the page. */
interface Recaptcha {
  ready(callback: () => void): void;
  execute(siteKey: string, options: { action: string }): Promise<string>;
}

declare global {
  var grecaptcha: Recaptcha | undefined;
}

const SCRIPT = 'https://www.google.com/recaptcha/api.js';
/** Milliseconds that a request waits for its answer: a network may leave the vendor's hosts without any. */
const LONGEST_WAIT = 8000;

/** Google's reCAPTCHA v3, which asks the customer nothing. An answer is good for one request. */
export class GoogleV3Provider {
  @inject(Korvo.AppService) readonly gAppService!: AppService;
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Common.ControlPanelService) readonly gControlPanelService!: ControlPanelService;

  private fScript: Promise<void> | null = null;

  /** Loads the vendor's script once; after a failure the next call tries again. */
  async load(): Promise<void> {
    this.fScript ??= this.loadScript();
    try {
      await this.fScript;
    } catch (error) {
      this.fScript = null;
      throw error;
    }
  }

  /** A fresh answer, or the empty text when there is none after all attempts, or in time. */
  async getToken({ url }: { url: string }): Promise<string> {
    const { useBypass, whiteList, supportToken } = this.captchaConfig;
    const host = window.location.hostname.replace(/^www\./, '');
    if (useBypass && supportToken && !whiteList.includes(host)) return supportToken;
    return within(LONGEST_WAIT, this.attempt(url), () => {
      // The next request tries to load it again.
      this.fScript = null;
      return '';
    });
  }

  private get captchaConfig() {
    return this.gAppService.getConfig().captcha.google;
  }

  private async attempt(url: string): Promise<string> {
    const { maxAttempts } = this.captchaConfig;
    for (let attempt = 1; attempt <= maxAttempts; attempt += 1) {
      try {
        const token = await this.execute();
        if (token) return token;
      } catch {
        // Counts as an attempt without an answer.
      }
      const tag = 'GoogleV3Provider:attemptCaptcha';
      this.gLogger.warn(tag, `Attempt ${attempt} failed. Retrying... Request url:`, url);
    }
    return '';
  }

  private async execute(): Promise<string | undefined> {
    await this.load();
    return globalThis.grecaptcha?.execute(await this.getApiKey(), { action: 'submit' });
  }

  private async loadScript(): Promise<void> {
    const apiKey = await this.getApiKey();
    await new Promise<void>((resolve, reject) => {
      const script = document.createElement('script');
      script.async = true;
      script.src = `${SCRIPT}?render=${encodeURIComponent(apiKey)}`;
      script.onload = () => {
        if (globalThis.grecaptcha) globalThis.grecaptcha.ready(resolve);
        else reject(new Error('The captcha script brought no captcha'));
      };
      script.onerror = () => reject(new Error('Cannot load the captcha script'));
      document.head.append(script);
    });
  }

  private async getApiKey(): Promise<string> {
    const apiKey = this.captchaConfig.apiKey || (await this.fetchControlPanelApiKey());
    if (!apiKey) {
      this.gLogger.warn('GoogleV3Provider.loadApiKey', 'Could not load api key');
      throw new Error('No captcha key');
    }
    return apiKey;
  }

  private async fetchControlPanelApiKey(): Promise<string | undefined> {
    const tag = 'GoogleV3Provider.fetchControlPanelApiKey';
    const { controlPanelApiKey } = this.captchaConfig;
    if (!controlPanelApiKey) {
      this.gLogger.warn(tag, 'captcha.google.controlPanelApiKey is not set');
      return undefined;
    }
    const value = await this.gControlPanelService.getValue(controlPanelApiKey);
    if (!value) return undefined;
    const keys = safeJsonParse<{ site_key?: string }[]>(value);
    if (!keys) this.gLogger.warn(tag, 'Could not parse control panel response');
    return keys?.[0]?.site_key;
  }
}
