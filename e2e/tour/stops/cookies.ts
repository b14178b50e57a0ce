import type { Stop } from '../Stop';

export const cookies: Stop[] = [
  {
    name: 'banner',
    consent: 'undecided',
    // On a phone's side it covers the middle of the home page.
    isAlone: true,
    go: (page) => page.getByText('Ty decydujesz o cookies').waitFor(),
  },
  {
    name: 'policy',
    consent: 'undecided',
    async go(page) {
      await page.getByRole('link', { name: 'polityce cookies' }).tap();
      await page.getByRole('heading', { name: 'Polityka cookies' }).waitFor();
    },
  },
];
