// What the tables of files share: the key that a path gives, and loading a file.

/** Addresses of files by their path, as `import.meta.glob` gives them with `?url`. */
export type FileTable = Readonly<Record<string, string>>;

/** The file's name less its folders and its ending. */
export function fileKey(path: string): string {
  return path.slice(path.lastIndexOf('/') + 1).replace(/\.[^.]*$/, '');
}

/** Loads an image. Its `decode` is not awaited: a tab in the background never answers that. */
export function loadImage(url: string): Promise<HTMLImageElement> {
  return new Promise((resolve, reject) => {
    const image = new Image();
    image.onload = () => resolve(image);
    image.onerror = () => reject(new Error('image not readable'));
    image.src = url;
  });
}

/** Rejects also for a file that the server does not have. */
export async function fetchBytes(url: string): Promise<ArrayBuffer> {
  const response = await fetch(url);
  if (!response.ok) throw new Error(`${response.status} for ${url}`);
  return response.arrayBuffer();
}
