// `npm start`: the shop on this machine, with the sandbox as its platform.
//   npm start -- --host      also for a phone on the same network
import { installPackages } from './install.mjs';

installPackages();

const { createServer } = await import('vite');
const server = await createServer({ server: { host: process.argv.includes('--host') } });
await server.listen();
server.printUrls();
