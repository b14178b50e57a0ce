/*
 * Checks how streets and prices are written and read, how the list of countries is loaded, and how
 * files are uploaded and removed. The services come from a container filled by the common loaders,
 * and `start` puts a plain function in the platform's place, so requests pass through the
 * repositories and end there. The tests compare results, the requests that arrived and the
 * services' state, in places while a call is still running.
 */
import { describe, expect, it, vi } from 'vitest';
import { startApi } from '@/api/testApi';
import { Device } from '@/services/device/identifiers';
import { UI } from '../ui/identifiers';
import { fieldsLoader } from './lookups/fieldsLoader';
import { Common } from './identifiers';
import { commonLoader } from './loader';
import { streetText } from './streetText';

const countries = [
  { name: 'Polska', iso_name: 'PL' },
  { name: 'Niemcy', iso_name: 'DE' },
];

/**
 * The function passed in answers the requests; by default it returns the two countries. What it
 * returns may be a promise, which lets a test read the request's body first.
 */
function start(platform: (request: Request) => Promise<Response> | Response = () => Response.json(countries)) {
  const { container, logger, storage } = startApi(platform, commonLoader, fieldsLoader, (bound) => {
    bound.bindMock(Device.PhoneSettingsService, {});
    bound.bindMock(UI.NotificationService, {});
    bound.bindMock(UI.SnackbarService, {});
  });
  storage.setAuthCredentials('token');
  return { container, logger };
}

// A prefix counts as a whole word: "Plac Wolności" keeps its own, while "Placowa" merely begins
// with the same letters and gets "ul.". An empty street stays empty instead of becoming a lone
// "ul.".
it.each([
  ['Lipowa', 'ul. Lipowa'],
  ['ul. Lipowa', 'ul. Lipowa'],
  ['al. Niepodległości', 'al. Niepodległości'],
  ['Plac Wolności', 'Plac Wolności'],
  ['Placowa', 'ul. Placowa'],
  ['', ''],
])('writes the street "%s" as "%s"', (street, text) => {
  expect(streetText(street)).toBe(text);
});

describe('PriceService', () => {
  const prices = start().container.get(Common.PriceService);

  // A fraction of a grosz is cut off, not rounded, so 1999.7 gives 19,99. Thousands are parted by
  // U+202F, a narrow space that looks like a plain one when a comparison fails.
  it.each([
    [1999, '19,99 zł'],
    [1999.7, '19,99 zł'],
    ['123456', '1\u202F234,56 zł'],
    [123456789, '1\u202F234\u202F567,89 zł'],
    [-5, '-0,05 zł'],
    [null, '0,00 zł'],
  ])('writes %s grosze', (amount, text) => {
    expect(prices.formatPrice(amount).formattedPrice).toBe(text);
    expect(prices.priceToString(amount)).toBe(text);
    // The way back yields whole grosze: the text '123456' returns as a number, 1999.7 as 1999, and
    // null as 0.
    expect(prices.unformatPrice(text)).toBe(Math.trunc(Number(amount)));
  });

  it('gives the parts of a price, without cents when there are none to show', () => {
    expect(prices.formatPrice(123456)).toEqual({
      units: '1\u202F234',
      cents: '56',
      currency: 'zł',
      formattedPrice: '1\u202F234,56 zł',
      separator: ',',
    });
    // Kept in a variable so that the check further down can show that formatting leaves the
    // caller's options unchanged.
    const options = { thousand: ' ' };
    // The last argument drops the cents when they are zero: 200000 loses them here, while 2050
    // below keeps its ",50".
    expect(prices.formatPrice(200000, 'EUR', options, true)).toMatchObject({
      cents: undefined,
      formattedPrice: '2 000 Eur',
    });
    expect(prices.formatPrice(2050, 'USD', options, true).formattedPrice).toBe('20,50 USD');
    expect(options).toEqual({ thousand: ' ' });
    expect(prices.formatPrice(129999, '', { thousand: '', decimal: '.', format: '%v' }).formattedPrice).toBe('1299.99');
  });

  // The noun follows Polish plural rules: 22 takes the form of 2, but 12 that of 5. Cents keep two
  // digits, as in "01", and aren't said at all when they are zero.
  it.each([
    [100, '1 złoty'],
    [201, '2 złote i 01 groszy'],
    [500, '5 złotych'],
    [1250, '12 złotych i 50 groszy'],
    [2222, '22 złote i 22 grosze'],
  ])('says %i grosze', (amount, label) => {
    expect(prices.getAriaPriceLabel(prices.formatPrice(amount))).toBe(label);
  });

  it('reads prices that people type', () => {
    // A third decimal is cut off. Where both a dot and a comma occur, the later one begins the
    // decimals, so "1.234,50" and "1,234.50" are both 123450. Where the same sign is repeated,
    // reading stops at the second: "1.2.3" is read as 1.2 and gives 120.
    const texts = ['1 234,567 zł', '12', '0,5', '', '50.5', '1.234,50 zł', '1,234.50', '12,', '1.2.3', '12,3,4'];
    expect(texts.map((text) => prices.convertPriceToInt(text))).toEqual([
      123456, 1200, 50, 0, 5050, 123450, 123450, 1200, 120, 1230,
    ]);
    // The digits of the whole units count, not those of the grosze: 12345600 is 123 456 zł, and
    // 1234500 is 12 345 zł.
    expect(prices.isSixDigitPrice(prices.formatPrice(12345600))).toBe(true);
    expect(prices.isSixDigitPrice(prices.formatPrice(1234500))).toBe(false);
  });
});

describe('CountriesService', () => {
  it('loads the list once, asking for the own country first', async () => {
    const platform = vi.fn<(request: Request) => Response>(() => Response.json(countries));
    const service = start(platform).container.get(Common.CountriesService);
    // Before the list is loaded there is no default name, and even the own country isn't
    // recognised.
    expect([service.defaultCountryName, service.isDefaultCountry('Polska')]).toEqual([null, false]);
    // Two calls at once must share a request, and the later one must find the list loaded; the
    // comparison below fails if a second address appears.
    await Promise.all([service.loadCountriesData(), service.loadCountriesData()]);
    await service.loadCountriesData();
    expect(platform.mock.calls.map(([{ url }]) => decodeURI(url))).toEqual([
      'http://shop.test/api/countries?filter={"move_top":["pl"]}',
    ]);
    expect(service.isDefaultCountry('polska')).toBe(true);
    expect(service.getCountryDataByISOName('de')).toEqual(countries[1]);
    // A lookup by name minds the case, unlike the two checks above. An unknown name falls back to
    // the own country's code, in lower case, as "Atlantyda" shows.
    expect(service.getCountryDataByName('polska')).toBeNull();
    expect(['Niemcy', 'Atlantyda'].map((name) => service.getCountryISONameByCountryName(name))).toEqual(['DE', 'pl']);
  });

  it('tries again after a failure', async () => {
    const platform = vi.fn(() => Response.json(countries));
    // Holds for the first request; the second gets the countries.
    platform.mockReturnValueOnce(new Response(null, { status: 404 }));
    const { container, logger } = start(platform);
    const service = container.get(Common.CountriesService);
    await service.loadCountriesData();
    // The failed load still resolves, so a caller learns of the failure from the state.
    expect(service.state).toEqual({ isLoading: false, isError: true, countriesData: null });
    expect(logger.warn).toHaveBeenCalled();
    await service.loadCountriesData();
    expect(service.state).toEqual({ isLoading: false, isError: false, countriesData: countries });
  });
});

describe('FileService', () => {
  // Six letters but ten bytes in UTF-8, since four of them take two bytes. The size and the base64
  // below therefore show that bytes are counted and sent, not characters.
  const picked = new File(['zażółć'], 'a.txt', { type: 'text/plain' });

  it('uploads the content and removes it again', async () => {
    const requests: unknown[] = [];
    const { container } = start(async (request) => {
      requests.push([request.method, new URL(request.url).pathname, await request.json()]);
      return Response.json({ resource: 'tmp/1' });
    });
    const files = container.get(Common.FileService);
    // Not awaited yet, so that the state can be seen while the upload runs.
    const uploading = files.uploadFile(picked, 'form');
    expect(files.state.isUploading).toBe(true);
    const uploaded = await uploading;
    expect(uploaded).toMatchObject({ file: { name: 'a.txt', size: 10 }, resource: 'tmp/1' });
    // Ten bytes of the new file and five of the saved one.
    expect(files.calculateTotalFilesSize([uploaded], [{ size: 5 }])).toBe(15);

    const removing = files.removeFile('tmp/1', 'form');
    expect(files.state.removingFilesResources).toEqual(['tmp/1']);
    await removing;
    expect(files.state).toEqual({ isUploading: false, removingFilesResources: [], isError: false, error: null });
    // The slash in the resource travels as %2F, so the resource stays a single segment of the
    // path.
    expect(requests).toEqual([
      ['POST', '/api/files', { content: 'emHFvMOzxYLEhw==', form_id: 'form' }],
      ['DELETE', '/api/files/tmp%2F1', { form_id: 'form' }],
    ]);
  });

  it('takes no file without content', async () => {
    const platform = vi.fn(() => Response.json({ resource: 'tmp/1' }));
    const files = start(platform).container.get(Common.FileService);
    // Reading an empty file leaves no base64 to send, so the upload ends before a request is made.
    expect(await files.uploadFile(new File([], 'a.jpg', { type: 'image/jpeg' }))).toMatchObject({ resource: null });
    expect(files.state).toMatchObject({ isError: true, error: { type: 'FILE_READ' } });
    expect(platform).not.toHaveBeenCalled();
  });

  it('reports a refusal in its state', async () => {
    const files = start(() => Response.json({}, { status: 413 })).container.get(Common.FileService);
    // The file was read before the platform refused it, so it is returned although there is no
    // resource.
    expect(await files.uploadFile(picked)).toMatchObject({ file: { name: 'a.txt' }, resource: null });
    expect(files.state).toMatchObject({
      isUploading: false,
      isError: true,
      error: { type: 'FILE_UPLOAD', code: '413' },
    });
    expect(await files.temporaryThumbnail('1', '150x150')).toBeNull();
  });
});
