// The pictures themselves, in a chunk of their own: this file is only ever imported dynamically.

export const engineArt: Record<string, string> = import.meta.glob('/assets/pixel/*/*.png', {
  query: '?inline',
  eager: true,
  import: 'default',
});

export const gameArt: Record<string, string> = import.meta.glob('@game/assets/pixel/*/*.png', {
  query: '?inline',
  eager: true,
  import: 'default',
});
