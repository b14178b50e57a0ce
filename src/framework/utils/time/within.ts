/** The work's answer or, once it takes longer than that, what `otherwise` says. The work goes on. */
export function within<T>(milliseconds: number, work: Promise<T>, otherwise: () => T): Promise<T> {
  return new Promise((resolve, reject) => {
    const timer = setTimeout(() => resolve(otherwise()), milliseconds);
    void work.then(resolve, reject).finally(() => clearTimeout(timer));
  });
}
