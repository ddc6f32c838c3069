// The pictures, models and sounds of a game module, on their way from the server to the module.
import { PictureSet } from '../../base/art';
import { fetchBytes, fileKey } from '../../base/assetTable';
import { download } from '../../base/download';
import { ModelSet } from '../../base/models';
import type { ModuleFiles } from '../../module';

export interface LoadedFiles {
  readonly pictures: PictureSet;
  readonly models: ModelSet;
  /** As they came: they are decoded while the module lives. */
  readonly sounds: ReadonlyMap<string, ArrayBuffer>;
}

/** Rejects when one of the files cannot be had. */
export async function loadFiles({ pictures = {}, models = {}, sounds = {} }: ModuleFiles = {}): Promise<LoadedFiles> {
  const pictureSet = new PictureSet();
  const modelSet = new ModelSet();
  const soundFiles = new Map<string, ArrayBuffer>();
  pictureSet.add(pictures);
  modelSet.add(models);
  await Promise.all([
    ...Object.keys(pictureSet.urls).map(key => download(() => pictureSet.load(key))),
    ...Object.keys(modelSet.urls).map(key => download(() => modelSet.load(key))),
    ...Object.entries(sounds).map(async ([path, url]) => {
      soundFiles.set(fileKey(path), await download(() => fetchBytes(url)));
    }),
  ]);
  return { pictures: pictureSet, models: modelSet, sounds: soundFiles };
}
