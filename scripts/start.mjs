// `npm start`: the shop on this machine, with the sandbox as its platform.
import { installPackages } from './install.mjs';

installPackages();

const { createServer } = await import('vite');
const server = await createServer();
await server.listen();
server.printUrls();
