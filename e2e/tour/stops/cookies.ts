import type { Stop } from '../Stop';

export const cookies: Stop[] = [
  { name: 'banner', consent: 'undecided', go: (page) => page.getByText('Ty decydujesz o cookies').waitFor() },
  {
    name: 'policy',
    consent: 'undecided',
    async go(page) {
      await page.getByRole('link', { name: 'polityce cookies' }).tap();
      await page.getByRole('heading', { name: 'Polityka cookies' }).waitFor();
    },
  },
];
