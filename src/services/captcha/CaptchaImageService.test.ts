import { expect, it, vi } from 'vitest';
import { Korvo } from '@/framework/identifiers';
import { Container, InjectMethod } from '@/framework/ioc';
import { CaptchaImageService } from './CaptchaImageService';
import { Captcha } from './identifiers';

it('shows a new picture, and none when it cannot be had', async () => {
  class LoadingImage {
    onload?: () => void;
    onerror?: () => void;
    set src(address: string) {
      setTimeout(() => (address.endsWith('broken') ? this.onerror?.() : this.onload?.()));
    }
  }
  vi.stubGlobal('Image', LoadingImage);
  vi.spyOn(URL, 'createObjectURL').mockReturnValueOnce('blob:1').mockReturnValueOnce('blob:broken');
  const revoke = vi.spyOn(URL, 'revokeObjectURL');
  const warn = vi.fn();
  const container = new Container();
  container.bindMock(Korvo.Logger, { warn });
  container.bindMock(Korvo.Events, { publish: vi.fn() });
  container.bindMock(Captcha.CaptchaRepository, { getCaptchaImage: async () => new Blob() });
  const service = container.resolve(CaptchaImageService, InjectMethod.STATIC);

  const loading = service.generateCaptchaImage();
  expect(service.state).toEqual({ image: '', isLoading: true });
  await loading;
  expect(service.state).toEqual({ image: 'blob:1', isLoading: false });

  await service.generateCaptchaImage();
  expect(service.state).toEqual({ image: '', isLoading: false });
  expect(revoke).toHaveBeenCalledWith('blob:1');
  expect(warn).toHaveBeenCalledOnce();
});
