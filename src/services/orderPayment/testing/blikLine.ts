/*
 * Fakes the socket in memory, steered through the shared `line`. A test sets the sandbox there
 * before a key is emitted, reads the emitted keys, and calls reconnect, which belongs to the
 * socket made last.
 */
import type { Sandbox } from '../../../../sandbox';

type Listener = (payload?: unknown) => void;

/** For tests, in place of "socket.io-client": a socket that speaks with the sandbox's payment server. */
export const line = {
  sandbox: null as unknown as Sandbox,
  isDown: false,
  reconnect: () => {},
  keys: [] as string[],
};

export function io() {
  const listeners: [string, Listener][] = [];
  const fire = (event: string, payload?: unknown) =>
    listeners.forEach(([name, listener]) => name === event && listener(payload));
  let forget: (() => void) | undefined;
  const socket = {
    connected: false,
    on: (name: string, listener: Listener) => listeners.push([name, listener]),
    emit(name: string, key: string) {
      if (name !== 'waiting-for-data') return;
      line.keys.push(key);
      forget = line.sandbox.blik.listen(line.sandbox.world, key, (answer) => fire('data-response', answer));
    },
    disconnect() {
      socket.connected = false;
      forget?.();
      fire('disconnect');
    },
  };
  line.reconnect = () => {
    // Drops the earlier subscription first, so that a key emitted again on connect isn't listened
    // to twice.
    forget?.();
    socket.connected = true;
    fire('connect');
  };
  // Deferred, so that the caller can add its listeners before connect fires.
  if (!line.isDown) setImmediate(line.reconnect);
  return socket;
}
