import type { Stop } from '../Stop';

export const olderCart: Stop[] = [
  {
    name: 'empty',
    async go(page) {
      await page.getByRole('tab', { name: /^Koszyk/ }).tap();
      await page.getByText('Cart:Index').waitFor();
    },
  },
];

export const olderAddress: Stop[] = [];
