/** What is asked for without a network, also the code itself in a browser, arrives when the network returns. */
export async function loadOnline<T>(load: () => Promise<T>): Promise<T> {
  const isOnline = navigator.onLine;
  try {
    return await load();
  } catch (error) {
    // The network may be back before its absence is reported.
    if (isOnline && navigator.onLine) throw error;
    if (!navigator.onLine) await new Promise((resolve) => window.addEventListener('online', resolve, { once: true }));
    return loadOnline(load);
  }
}
