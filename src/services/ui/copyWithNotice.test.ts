import { expect, it, vi } from 'vitest';
import { copyText } from '@/framework/utils/page/copyText';
import { copyWithNotice } from './copyWithNotice';

vi.mock('@/framework/utils/page/copyText');

it('says that a text is copied only when the clipboard has taken it', async () => {
  const gSnackbarService = { info: vi.fn(), error: vi.fn() };
  const services = { gSnackbarService, gTranslationService: { translate: (key: string) => key } } as never;

  vi.mocked(copyText).mockRejectedValueOnce(new DOMException('Write permission denied.', 'NotAllowedError'));
  await copyWithNotice('26000000001', 'copied', services);
  expect(gSnackbarService.error).toHaveBeenCalledOnce();
  expect(gSnackbarService.info).not.toHaveBeenCalled();

  await copyWithNotice('26000000001', 'copied', services);
  expect(gSnackbarService.info).toHaveBeenCalledWith({ message: 'copied' });
});
