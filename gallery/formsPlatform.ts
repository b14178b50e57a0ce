import type { Container } from '@/framework/ioc';
import { CaptchaImageService } from '@/services/captcha/CaptchaImageService';
import { GregwarProvider } from '@/services/captcha/GregwarProvider';
import { Captcha } from '@/services/captcha/identifiers';
import { CountriesService } from '@/services/common/lookups/CountriesService';
import { FileService } from '@/services/common/files/FileService';
import { GusService } from '@/services/common/lookups/GusService';
import { Common } from '@/services/common/identifiers';
import { PhoneService } from '@/services/common/lookups/PhoneService';

const CITIES: Record<string, string[]> = { '00-950': ['Warszawa'], '05-500': ['Chyliczki', 'Józefosław', 'Piaseczno'] };

/** What forms look up, answered by a few records. */
export function bindFormsPlatform(container: Container): void {
  container.bind(Captcha.CaptchaImageService, CaptchaImageService);
  container.bind(Captcha.GregwarProvider, GregwarProvider);
  container.bind(Common.CountriesService, CountriesService);
  container.bind(Common.FileService, FileService);
  container.bind(Common.GusService, GusService);
  container.bind(Common.PhoneService, PhoneService);

  container.bindMock(Captcha.CaptchaService, { load: async () => undefined, isMissed: () => true });
  container.bindMock(Captcha.CaptchaRepository, { getCaptchaImage: async () => drawCaptcha('KRT7P') });
  container.bindMock(Common.CountriesRepository, {
    getCountries: async () => [
      { name: 'Polska', iso_name: 'PL' },
      { name: 'Niemcy', iso_name: 'DE' },
    ],
  });
  container.bindMock(Common.FileRepository, {
    uploadFile: async () => String(Math.random()),
    removeFile: async () => undefined,
  });
  container.bindMock(Common.GusRepository, {
    loadData: async (nip) =>
      nip === 1234563218
        ? {
            name: 'Zieliński Projekty',
            street: 'ul. Lipowa',
            property_number: '12',
            zip_code: '00-950',
            city: 'Warszawa',
          }
        : null,
  });
  container.bindMock(Common.PhoneRepository, {
    getPrefixes: async () => [
      { prefix: '+49', locale: 'de', start_numbers: '[1]', minimal_length: 10, maximum_length: 11 },
    ],
  });
  container.bindMock(Common.PostCodeRepository, {
    getCitiesByPostcode: async (postcode) => (CITIES[postcode] ?? []).map((name) => ({ name })),
  });
}

function drawCaptcha(letters: string): Blob {
  const picture = `<svg xmlns="http://www.w3.org/2000/svg" width="160" height="64"><rect width="160" height="64" fill="#e7ecec"/>
<text x="20" y="42" font-size="32" font-family="monospace" fill="#0e1f21">${letters}</text></svg>`;
  return new Blob([picture], { type: 'image/svg+xml' });
}
