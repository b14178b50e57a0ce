import type { Container } from '@/framework/ioc';
import { CaptchaImageService } from './CaptchaImageService';
import { CaptchaRepository } from './CaptchaRepository';
import { CaptchaService } from './CaptchaService';
import { GoogleV3Provider } from './GoogleV3Provider';
import { GregwarProvider } from './GregwarProvider';
import { Captcha } from './identifiers';

export function captchaLoader(container: Container): void {
  container.bind(Captcha.CaptchaService, CaptchaService);
  container.bind(Captcha.GoogleV3Provider, GoogleV3Provider);
  container.bind(Captcha.GregwarProvider, GregwarProvider);
  container.bind(Captcha.CaptchaRepository, CaptchaRepository);
  container.bind(Captcha.CaptchaImageService, CaptchaImageService);
}
