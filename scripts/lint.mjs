// The project's own lint rules; .oxlintrc.json switches them on. They hold inside .vue files too.
import { dirname, join, relative, sep } from 'node:path';

const ROOT = join(import.meta.dirname, '..');

/** Each room imports from its own line and the lines above it. */
const LAYERS = [['framework'], ['api'], ['services'], ['Core', 'Korvo'], ['Apps']];

/** The checkout of the retailer's cart alone, which reaches no customer. It may import today's. */
const OLDER = /\/olderCheckout\//i;

/**
 * Within `services`, each area imports from its own floor and those below. A folder may stand on another floor
 * than its area, and a new area needs its place here.
 */
const FLOORS = [
  ['the device', 'captcha common device forms navigation ui'],
  ['what the shop knows', 'analytics consents content cookies customer device/files links menu product sellers'],
  ['what areas tell each other', '*/contract'],
  [
    'finding a product',
    'catalogue comparison coupons dynamicForms giftCards instalments opinions rating search wishList',
  ],
  [
    'buying it',
    `account address buyback cart checkout delivery login loyalty olderCheckout order orderPayment payment points
     precart productPage productServices promotions warranties`,
  ],
  ['after the order', 'billingDocuments complaints contact customerOrders help login/lostPlace notifications returns'],
  ['over everything', 'analytics/listeners home productPage/screen recommendations sdk synerise toolbar'],
].map(([name, folders]) => ({ name, folders: folders.split(/\s+/) }));

const layers = {
  create(context) {
    const file = inProject(context.filename);
    const isTest = file.endsWith('.test.ts') || file.includes('/testing/');
    const isTable = file.endsWith('/identifiers.ts');
    // Both name all of their area. A table imports types only, and only `start` imports loaders.
    const hasFloor = !isTest && !isTable && !/\/(loader|[a-z]+Loader)\.ts$/.test(file);

    /** @param {any} node an import, or an export of another file's */
    function check({ source, importKind }) {
      const target = targetOf(file, source?.value);
      if (!target) return;
      const refuse = (message) => context.report({ node: source, message });

      if (layerOf(file) >= 0 && layerOf(target) > layerOf(file) && !(isTest && target.includes('/start/testing/'))) {
        refuse(
          `${roomOf(file)} is below ${roomOf(target)} and must not know it (ARCHITECTURE.md: who may import whom).`,
        );
      } else if (OLDER.test(target) && !OLDER.test(file) && !isTest && !file.endsWith('.demo.vue')) {
        refuse("Today's checkout must not know the older one: move what both need out of its folder.");
      } else if (hasFloor && roomOf(file) === 'services' && roomOf(target) === 'services') {
        const [own, other] = [floorOf(file), floorOf(target)];
        if (own < 0 || other < 0) refuse('Give the new area its floor in scripts/lint.mjs.');
        else if (other > own) {
          refuse(
            `"${FLOORS[own].name}" is below "${FLOORS[other].name}" and must not know it (ARCHITECTURE.md: floors).`,
          );
        }
      } else if (target.split('/')[0] === 'sandbox' && !isTest) {
        refuse('The sandbox is no part of the application: only tests import it.');
      } else if (roomOf(target) === 'texts' && roomOf(file) !== 'texts' && !file.includes('/start/') && !isTest) {
        refuse('Only start/ imports the texts; others ask the translation service.');
      } else if (isTable && importKind !== 'type' && !target.startsWith('src/framework/ioc')) {
        refuse('A table of identifiers imports types only, so that everybody can import it.');
      }
    }
    return {
      ImportDeclaration: check,
      ImportExpression: check,
      ExportAllDeclaration: check,
      ExportNamedDeclaration: check,
      TSImportType: (node) => check({ source: node.source, importKind: 'type' }),
    };
  },
};

/** The sandbox's days can be replayed only while it has one source of time and one of chance. */
const sandboxTime = {
  create(context) {
    const refuse = (node) => context.report({ node, message: "Use the sandbox's clock and its random numbers." });
    return {
      MemberExpression(node) {
        if (['Date.now', 'Math.random'].includes(`${node.object.name}.${node.property.name}`)) refuse(node);
      },
      NewExpression(node) {
        if (node.callee.name === 'Date' && node.arguments.length === 0) refuse(node);
      },
    };
  },
};

/** Looking behind a match, `(?<!…)`, stops the whole application on iPhones before iOS 16.4. */
const noLookbehind = {
  create(context) {
    return {
      Literal(node) {
        if (!/\(\?<[=!]/.test(node.regex?.pattern ?? node.value)) return;
        context.report({ node, message: "Older iPhones can't look behind a match: write the pattern without it." });
      },
    };
  },
};

const INPUTS = ['Prop', 'Ref', 'InjectProvided'];

/** A component's fields are made before it has its inputs: one that reads them stops the screen. */
const noEarlyInputs = {
  create(context) {
    return {
      ClassBody(node) {
        const { body } = node;
        const isInput = ({ decorators = [] }) =>
          decorators.some(({ expression: e }) => INPUTS.includes(e.callee?.name));
        const inputs = new Set(body.filter(isInput).map(({ key }) => key.name));
        if (inputs.size === 0) return;
        for (const { type, value } of body) if (type === 'PropertyDefinition') look(value);

        /** What a function reads, it reads later. */
        function look(node) {
          if (!node || typeof node !== 'object' || /Function/.test(node.type)) return;
          if (
            node.type === 'MemberExpression' &&
            node.object.type === 'ThisExpression' &&
            inputs.has(node.property.name)
          ) {
            const message = `"${node.property.name}" isn't there yet: make this a getter, or set it in $created.`;
            context.report({ node, message });
          }
          for (const [key, child] of Object.entries(node)) if (key !== 'parent') [child].flat().forEach(look);
        }
      },
    };
  },
};

/** What a component hears of the whole page it would hear for ever, a copy more with each visit. */
const noLeftListeners = {
  create(context) {
    if (!context.filename.endsWith('.vue')) return {};
    const added = new Map();
    const removed = new Set();
    return {
      CallExpression(node) {
        const { object, property } = node.callee;
        if (!['window', 'document'].includes(object?.name)) return;
        const event = `${object.name} ${node.arguments[0]?.value}`;
        if (property.name === 'removeEventListener') removed.add(event);
        if (property.name === 'addEventListener') added.set(event, node);
      },
      'Program:exit'() {
        for (const [event, node] of added) {
          if (!removed.has(event)) context.report({ node, message: 'Take the listener off again in $beforeDestroy.' });
        }
      },
    };
  },
};

const NO_FINGER = ['fill', 'click', 'check', 'uncheck', 'selectOption'];

/** What Playwright does by itself reaches what lies under something else, and comes without the events of a finger. */
const fingersOnly = {
  create(context) {
    return {
      CallExpression(node) {
        const name = node.callee.property?.name;
        const isForced = node.arguments[0]?.properties?.some(({ key }) => key?.name === 'force');
        if (!NO_FINGER.includes(name) && !(name === 'tap' && isForced)) return;
        const message = 'A customer has fingers and keys: `tap()`, and e2e/finger.ts. Where neither will do, say why.';
        context.report({ node, message });
      },
    };
  },
};

export default {
  meta: { name: 'shop' },
  rules: {
    layers,
    'sandbox-time': sandboxTime,
    'no-lookbehind': noLookbehind,
    'no-early-inputs': noEarlyInputs,
    'no-left-listeners': noLeftListeners,
    'fingers-only': fingersOnly,
  },
};

/** The imported file as a path in the project, without its ending; nothing for a package. */
function targetOf(file, source) {
  if (typeof source !== 'string') return undefined;
  if (source.startsWith('@/')) return join('src', source.slice(2)).split(sep).join('/');
  if (source.startsWith('.')) return inProject(join(ROOT, dirname(file), source));
  return undefined;
}

function inProject(path) {
  return relative(ROOT, path).split(sep).join('/');
}

function roomOf(path) {
  return path.startsWith('src/') ? path.split('/')[1] : undefined;
}

function layerOf(path) {
  return LAYERS.findIndex((rooms) => rooms.includes(roomOf(path)));
}

function floorOf(path) {
  const area = areaOf(path);
  return FLOORS.findIndex(({ folders }) => folders.includes(area));
}

/** As the floors name it: by its folder where that is listed, else by its area. */
export function areaOf(path) {
  const [area, folder] = path.split('/').slice(2);
  const isListed = (name) => FLOORS.some(({ folders }) => folders.includes(name));
  return [`${area}/${folder}`, `*/${folder}`].find(isListed) ?? area;
}
