import { getRequestListener } from '@hono/node-server';
import { RESPONSE_ALREADY_SENT } from '@hono/node-server/utils/response';
import { Server } from 'socket.io';
import type { Plugin, PreviewServer, ViteDevServer } from 'vite';
import type { Sandbox } from './index';
import { loadSandbox } from './load.ts';
import { SANDBOX_SETTINGS } from './settings.ts';

/** Everything below these is the platform's; the rest is the app's own. */
const MOUNTED =
  /^\/(api|korvo-api|_pre|_app|_route|_sandbox|_mobile|\.well-known\/mercure|media|offer\/media|tiles|payment|products\/files|embed|vi)(?![^/?])/;

/** The other addresses of the shop are its website, when the app's browser opens them. */
const WEBSITE = /^([^?]*)\?.*\bin-app-browser=.*/;

/** The sandbox on the dev and the preview server: one process, one port. A test may bring its own. */
export function sandbox(own?: Sandbox): Plugin {
  const configure = (server: ViteDevServer | PreviewServer) => mount(server, own);
  return { name: 'sandbox', config: giveKeys, configureServer: configure, configurePreviewServer: configure };
}

/** What the machine sets itself stays. */
function giveKeys(_: unknown, { command }: { command: string }): void {
  if (command !== 'serve' || process.env.VITEST) return;
  for (const [name, value] of Object.entries(SANDBOX_SETTINGS)) process.env[name] ??= value;
}

async function mount(server: ViteDevServer | PreviewServer, own?: Sandbox): Promise<void> {
  const { httpServer, config } = server;
  // Tests have a server without a port, and sandboxes of their own.
  if (!httpServer || process.env.VITEST) return;
  let shop = own ?? (await openShop());
  // A busy process would close an idle connection at the very moment when the next request comes over it.
  if ('keepAliveTimeout' in httpServer) httpServer.keepAliveTimeout = 0;

  const listener = getRequestListener(
    (request, { outgoing }) =>
      shop.fetch(request).catch((error: Error) => {
        if (error.constructor.name !== 'ConnectionLost') throw error;
        outgoing.destroy();
        return RESPONSE_ALREADY_SENT;
      }),
    { overrideGlobalObjects: false },
  );
  server.middlewares.use((request, response, next) => {
    const { url = '' } = request;
    // The app marks the pages that it fetches by itself.
    const website = request.headers['31337'] ? /^([^?]*).*/ : WEBSITE;
    request.url = MOUNTED.test(url) ? url : url.replace(website, '/_sandbox/website?path=$1');
    if (MOUNTED.test(request.url)) void listener(request, response);
    else next();
  });

  const sockets = new Server(httpServer, { destroyUpgrade: false });
  sockets.on('connection', (socket) => {
    socket.onAny((event: string, key: unknown) => {
      if (event === 'waiting-for-data') {
        const stop = shop.blik.listen(shop.world, String(key), (answer) => socket.emit('data-response', answer));
        socket.once('disconnect', stop);
      }
      // Acknowledging "timeout" would end the app's wait.
      else if (event !== 'timeout') shop.noteUnknown(`SOCKET ${event}`);
    });
  });

  const timer = setInterval(() => {
    try {
      shop.clock.runDue();
    } catch (error) {
      // Thrown from here it would end the dev server.
      config.logger.error(`The sandbox failed at what was due: ${(error as Error).message}`);
    }
  }, 1000);
  httpServer.once('close', () => clearInterval(timer));

  if ('watcher' in server) {
    server.watcher.on('change', (file) => {
      if (!file.startsWith(import.meta.dirname) || file.endsWith('.test.ts')) return;
      openShop(shop).then(
        (next) => {
          shop = next;
          config.logger.info('sandbox reloaded', { timestamp: true });
        },
        (error: Error) => config.logger.error(`The sandbox stays as it was: ${error.message}`, { error }),
      );
    });
  }

  const { printUrls } = server;
  server.printUrls = () => {
    printUrls();
    config.logger.info(`  ➜  Sandbox: ${server.resolvedUrls?.local[0]}_sandbox`);
  };
}

async function openShop(former?: Sandbox): Promise<Sandbox> {
  const { createSandbox } = await loadSandbox();
  return createSandbox({ now: 'live', products: Number(process.env.SANDBOX_PRODUCTS) || undefined, former });
}
