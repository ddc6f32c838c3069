// What a role-playing game keeps between visits.
import { platformBridge } from '../../base/bridge';
import { storageKey } from '../../base/config';
import { parseJson } from '../../base/records';

export { saveStored as saveRpgStored } from '../../base/stored';

/** What is stored, as it stands: the fallback shows only where nothing readable is. The caller owns it. */
export function loadRpgStored<T>(key: string, fallback: T): T {
  const stored = parseJson(platformBridge.storage.getItem(storageKey(key)));
  return stored === null ? structuredClone(fallback) : (stored as T);
}
