/*
 * Runs the look-up and file services against a sandbox that plays the platform, with the real
 * loaders filling the container. Each test calls `start` for its own container and sandbox, so no
 * state of a service passes from one test to the next.
 */
import { expect, it } from 'vitest';
import { startApi } from '@/api/testApi';
import type { AppConfig } from '@/framework/config/AppConfig';
import { Korvo } from '@/framework/identifiers';
import { createSandbox } from '../../../../sandbox';
import { Device } from '@/services/device/identifiers';
import { UI } from '@/services/ui/identifiers';
import { fieldsLoader } from './fieldsLoader';
import { Common } from '../identifiers';
import { commonLoader } from '../loader';

function start() {
  const sandbox = createSandbox({ products: 40 });
  const { container, logger, storage } = startApi(sandbox.fetch, commonLoader, fieldsLoader, (bound) => {
    bound.bindMock(Device.PhoneSettingsService, {});
    bound.bindMock(UI.NotificationService, {});
    bound.bindMock(UI.SnackbarService, {});
  });
  // Returning the key itself spares the tests real translations.
  container.bindMock(Korvo.TranslationService, { translate: (key) => key });
  const config = container.get(Korvo.AppService).getConfig();
  // PostCodeRepository puts `countryCode` into its paths, so it has to be there before the first
  // question. The spreads keep the rest of the configuration.
  container.get(Korvo.AppService).setConfig({ ...config, api: { ...config.api, countryCode: 'pl' } } as AppConfig);
  return { container, logger, storage, sandbox };
}

it('finds places by postcode, and companies by tax number', async () => {
  const { container, logger } = start();
  const places = container.get(Common.PostCodeRepository);
  const namesAt = async (text: string) => (await places.getCitiesByPostcode(text)).map(({ name }) => name);
  // The town after the postcode shows that the repository picks the postcode out of a longer text.
  expect(await namesAt('00-950 Warszawa')).toEqual(['Warszawa']);
  expect(await namesAt('32-020')).toHaveLength(3);
  expect(await namesAt('99-999')).toEqual([]);

  const gus = container.get(Common.GusService);
  await gus.loadGusData(1234563218);
  expect(gus.state).toMatchObject({
    isLoading: false,
    companyData: { name: 'Zieliński Projekty sp. z o.o.', nip: '1234563218', property_number: '12', city: 'Warszawa' },
  });
  // Asked of the same service on purpose: the company found above must be gone from the state, and
  // an unknown number must not count as an error.
  await gus.loadGusData(5250001009);
  expect(gus.state).toEqual({ isLoading: false, isError: false, companyData: null });
  expect(logger.warn).not.toHaveBeenCalled();
});

it('keeps to the towns of the last question, also where that of before is answered later', async () => {
  const { container, sandbox } = start();
  const towns = container.get(Common.CityService);
  // Only one request is slowed. `map` starts "Kra" before "War", so the answer for "Kra" comes
  // when it is no longer the latest and has to be dropped.
  sandbox.fault({ kind: 'slow', seconds: 0.2, path: '*/city-names', times: 1 });
  await Promise.all(['Kra', 'War'].map((name) => towns.fetchCitiesByIncompleteName(name)));
  expect(towns.state.citiesByIncompleteResult.map(({ name }) => name)).toContain('Warszawa');
});

it('gives each of two questions its own company, and keeps to that of the last', async () => {
  const { container } = start();
  const gus = container.get(Common.GusService);
  // Both calls start before either is answered. The first caller still gets its company as the
  // return value, although the state already belongs to the second question.
  const found = await Promise.all([gus.loadGusData(1234563218), gus.loadGusData(5250001009)]);
  expect(found).toMatchObject([{ nip: '1234563218' }, null]);
  expect(gus.state).toEqual({ isLoading: false, isError: false, companyData: null });
});

it('knows the phone numbers of the chosen country once they are loaded', async () => {
  const phones = start().container.get(Common.PhoneService);
  phones.setPrefix('+49', 'delivery');
  // The prefix is chosen but no data is loaded yet, so the record is empty.
  expect(phones.getPrefixData('delivery')).toEqual({});
  await phones.phonePrefixesValidators();
  expect(phones.getPrefixData('delivery')).toMatchObject({ locale: 'de', minimal_length: 10 });
  // Without a place the empty name is used, for which no prefix was chosen; the choice for
  // "delivery" doesn't leak into it.
  expect(phones.getPrefixData()).toEqual({});
});

// In the second row the spaces go first, "+48" is split off as the number's own prefix, and
// 223001000 is grouped anew by threes. A text without digits comes back untouched, so the empty
// one gets no prefix either.
it.each([
  ['501234567', '+48', '+48 501 234 567'],
  ['+48 22 300 10 00', '', '+48 223 001 000'],
  ['Zadzwoń', '', 'Zadzwoń'],
  ['', '+48', ''],
])('writes the phone number "%s" of %s as "%s"', (text, prefix, written) => {
  expect(start().container.get(Common.PhoneService).formatPhoneNumber(text, prefix)).toBe(written);
});

it('sends files to the platform, which shows pictures', async () => {
  const { container } = start();
  const files = container.get(Common.FileService);
  const picture = new File([Uint8Array.from([0x89, 0x50, 0x4e, 0x47, 0x0d, 0x0a])], 'a.png');
  const { resource } = await files.uploadFile(picture);
  expect(await files.temporaryThumbnail(resource!, '150x150')).toMatchObject({ mime_type: 'image/png' });
  await files.removeFile(resource!);
  // Checked before the thumbnail is asked for again, so the flag can't stem from that last call.
  expect(files.state.isError).toBe(false);
  expect(await files.temporaryThumbnail(resource!, '150x150')).toBeNull();
});
