import { RuleTester } from 'oxlint/plugins-dev';
import { describe, it } from 'vitest';
import plugin from './lint.mjs';

RuleTester.describe = describe;
RuleTester.it = it;

const inFile = (filename: string, code: string) => ({ filename, code });
const refused = (filename: string, code: string) => ({ filename, code, errors: 1 });

const tester = new RuleTester({ cwd: process.cwd(), languageOptions: { parserOptions: { lang: 'ts' } } });

tester.run('layers', plugin.rules.layers, {
  valid: [
    inFile('src/services/cart/CartService.ts', "import { Korvo } from '@/framework/identifiers';"),
    inFile('src/services/cart/identifiers.ts', "import type { CartService } from './CartService';"),
    inFile('src/services/olderCheckout/loader.ts', "import { Cart } from '@/services/cart/identifiers';"),
    inFile('src/services/cart/CartService.test.ts', "import { createSandbox } from '../../../sandbox';"),
    inFile('src/services/cart/CartLinks.ts', "import { AppLinks } from '@/services/links/AppLinks';"),
    inFile(
      'src/services/analytics/listeners/Sender.ts',
      "import { OrderMadeEvent } from '@/services/order/contract/events';",
    ),
    inFile('src/services/analytics/loader.ts', "import { listenersLoader } from './listeners/loader';"),
  ],
  invalid: [
    refused('src/framework/app/AppRunner.ts', "import type { CartService } from '@/services/cart/CartService';"),
    refused('src/framework/app/AppRunner.ts', "const load = () => import('../../api/identifiers');"),
    refused('src/api/Repository.ts', "export { Cart } from '@/services/cart/identifiers';"),
    refused('src/services/cart/identifiers.ts', "import { CartService } from './CartService';"),
    refused('src/services/cart/loader.ts', "import { OlderCheckout } from '../olderCheckout/identifiers';"),
    refused('src/services/cart/CartService.ts', "import { createSandbox } from '../../../sandbox';"),
    refused('src/services/links/AppLinks.ts', "import type { CartService } from '@/services/cart/CartService';"),
    refused('src/services/analytics/events.ts', "import { pageTypeOf } from './listeners/tagManager/pageTypes';"),
    refused('src/services/newArea/NewService.ts', "import { Cart } from '@/services/cart/identifiers';"),
  ],
});

tester.run('no-lookbehind', plugin.rules['no-lookbehind'], {
  valid: ['/(?<ending>[.]txt)$/'],
  invalid: [
    { code: '/(?<=[.])txt$/', errors: 1 },
    { code: "new RegExp('(?<!a)b')", errors: 1 },
  ],
});

const component = (field: string) => `class Item { @Prop({ type: String }) readonly date!: string; ${field} }`;

tester.run('no-early-inputs', plugin.rules['no-early-inputs'], {
  valid: [component('get day() { return format(this.date); }'), component('show = () => this.date;')],
  invalid: [{ code: component('day = format(this.date);'), errors: 1 }],
});

const listening = "window.addEventListener('resize', measure);";

tester.run('no-left-listeners', plugin.rules['no-left-listeners'], {
  valid: [inFile('src/Core/A.vue', `${listening} window.removeEventListener('resize', measure);`)],
  invalid: [
    refused('src/Core/A.vue', listening),
    refused('src/Core/A.vue', `${listening} document.removeEventListener('focusin', measure);`),
  ],
});

tester.run('fingers-only', plugin.rules['fingers-only'], {
  valid: ['await button.tap();', "await write(field, '7');", 'await list.tap({ position: { x: 4, y: 4 } });'],
  invalid: [
    { code: "await page.getByLabel('Telefon').fill('601');", errors: 1 },
    { code: 'await button.click();', errors: 1 },
    { code: 'await button.tap({ force: true });', errors: 1 },
  ],
});
