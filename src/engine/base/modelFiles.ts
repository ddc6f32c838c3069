// The models themselves, in a chunk of their own: this file is only ever imported dynamically.

export const engineModels: Record<string, string> = import.meta.glob('/assets/models/*.glb', {
  query: '?url&inline',
  eager: true,
  import: 'default',
});

export const gameModels: Record<string, string> = import.meta.glob('@game/assets/models/*.glb', {
  query: '?url&inline',
  eager: true,
  import: 'default',
});
