/** The live updates of the platform's hubs: who listens to a topic gets what is published from then on. */
export class Updates {
  private readonly listeners = new Map<string, Set<(message: string) => void>>();

  publish(topic: string, data: unknown): void {
    for (const send of this.listeners.get(topic) ?? []) send(`data: ${JSON.stringify(data)}\n\n`);
  }

  /** A stream of server-sent events that lasts until the listener goes. */
  listen(topic: string): ReadableStream<Uint8Array> {
    const encoder = new TextEncoder();
    const listeners = this.listeners.get(topic) ?? new Set();
    this.listeners.set(topic, listeners);
    let send: (message: string) => void;
    return new ReadableStream({
      start(controller) {
        send = (message) => controller.enqueue(encoder.encode(message));
        listeners.add(send);
        // The browser reports the connection as open once something has come.
        send(': listening\n\n');
      },
      cancel: () => void listeners.delete(send),
    });
  }
}
