import { createServiceIdentifier } from '@/framework/ioc';
import type { CaptchaImageService } from './CaptchaImageService';
import type { CaptchaRepository } from './CaptchaRepository';
import type { CaptchaService } from './CaptchaService';
import type { GoogleV3Provider } from './GoogleV3Provider';
import type { GregwarProvider } from './GregwarProvider';

export const Captcha = {
  CaptchaImageService: createServiceIdentifier<CaptchaImageService>('Content:CaptchaService'),
  CaptchaRepository: createServiceIdentifier<CaptchaRepository>('Content:CaptchaRepository'),
  CaptchaService: createServiceIdentifier<CaptchaService>('Captcha:CaptchaService'),
  GoogleV3Provider: createServiceIdentifier<GoogleV3Provider>('Captcha:GoogleV3Provider'),
  GregwarProvider: createServiceIdentifier<GregwarProvider>('Captcha:GregwarProvider'),
};
