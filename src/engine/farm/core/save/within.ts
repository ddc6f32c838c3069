// Patience with servers: nothing of the farm waits for an answer for ever.

/** What the work gives; nothing when it fails or takes longer. */
export function within<T>(ms: number, work: Promise<T>): Promise<T | undefined> {
  return new Promise(resolve => {
    setTimeout(resolve, ms);
    work.then(resolve, () => resolve(undefined));
  });
}
