// What the registries of pictures, models and sheets share: tables by file name, and loading an image.

/** A table without a prototype, so that looking up any text finds own entries only. */
export function emptyTable<T>(): Record<string, T> {
  return Object.create(null);
}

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
