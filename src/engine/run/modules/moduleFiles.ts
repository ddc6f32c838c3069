// The pictures, models and sounds of a game module, on their way from the server to the module.
import { PictureSet } from '../../base/art';
import { fetchBytes, fileKey } from '../../base/assetTable';
import { download } from '../../base/download';
import { ModelSet } from '../../base/models';
import type { ModuleFiles } from '../../module';

export interface LoadedFiles {
  readonly pictures: PictureSet;
  readonly models: ModelSet;
  /** On their way, or as they came: they are decoded while the module lives. */
  readonly sounds: ReadonlyMap<string, Promise<ArrayBuffer>>;
}

/** Rejects when a picture or a model cannot be had. Nobody waits for sounds, and one that never comes has a fallback. */
export async function loadFiles({ pictures = {}, models = {}, sounds = {} }: ModuleFiles = {}): Promise<LoadedFiles> {
  const pictureSet = new PictureSet();
  const modelSet = new ModelSet();
  const soundFiles = new Map<string, Promise<ArrayBuffer>>();
  pictureSet.add(pictures);
  modelSet.add(models);
  await Promise.all([
    ...Object.keys(pictureSet.urls).map(key => download(() => pictureSet.load(key))),
    ...Object.keys(modelSet.urls).map(key => download(() => modelSet.load(key))),
  ]);
  for (const [path, url] of Object.entries(sounds)) {
    const key = fileKey(path);
    const file = download(() => fetchBytes(url));
    soundFiles.set(key, file);
    file.catch(() => soundFiles.delete(key));
  }
  return { pictures: pictureSet, models: modelSet, sounds: soundFiles };
}
