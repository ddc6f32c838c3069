// Downloads that are tried again before they count as failed: phones lose the network for a moment all the time.

/** Milliseconds before each further try. */
const pauses = [300, 1200];

/** Gives what the download gives; rejects with its last error when every try has failed. */
export async function download<T>(load: () => Promise<T>): Promise<T> {
  for (const pause of pauses) {
    try {
      return await load();
    } catch {
      await new Promise(resolve => setTimeout(resolve, pause));
    }
  }
  return load();
}
