// The component catalog: every component type a level or an entity can hold, with the defaults that fill its record.
import { componentHelp } from './catalog/componentHelp';
import { dentalComponents } from './catalog/dentalComponents';
import { engineComponents } from './catalog/engineComponents';
import type { CatalogEntry, CatalogRow, ComponentSlot } from './catalog/entry';
import { moduleComponents } from './catalog/moduleComponents';
import { objectComponents } from './catalog/objectComponents';
import type { ComponentRecord, FieldValue, LevelDef } from './definition';

const rows: readonly CatalogRow[] = [
  ...engineComponents,
  ...moduleComponents,
  ...dentalComponents,
  ...objectComponents,
];

export const catalogByType: ReadonlyMap<string, CatalogRow> = new Map(rows.map(row => [row.type, row]));

/** The whole catalog in the order of an editor's list. A page that does not read it is built without its help texts. */
export const componentCatalog: readonly CatalogEntry[] = /* @__PURE__ */ rows.map(row => {
  const { fields, ...heading } = row;
  return { ...heading, help: componentHelp[row.type] ?? '', fields };
});

const slotDefaults: Readonly<Record<ComponentSlot, string>> = {
  controller: 'platformer',
  camera: 'cameraSide',
  avatar: 'avatar',
};

/** A new record of the type with every default; only the type itself when the catalog does not know it. */
export function componentDefaults(type: string): ComponentRecord {
  const record: { type: string; [key: string]: FieldValue } = { type };
  for (const field of catalogByType.get(type)?.fields ?? []) record[field.key] = field.default;
  return record;
}

/** The stored record laid over its type's defaults. */
export function withDefaults(record: ComponentRecord): ComponentRecord {
  return { ...componentDefaults(record.type), ...record };
}

/** The components of a level; a level from before there were components gets those it was played with. */
export function levelComponents(def: LevelDef): readonly ComponentRecord[] {
  return def.components ?? legacyComponents(def);
}

export function legacyComponents(def: LevelDef): ComponentRecord[] {
  const airJumps = Number(def.doubleJump) || 0;
  return [
    airJumps === 0 ? { type: 'platformer' } : { type: 'platformer', airJumps },
    { type: 'cameraSide' },
    { type: 'avatar', model: 'tiri' },
    { type: 'health' },
    { type: 'fezRotation' },
    { type: 'colorPowers' },
  ];
}

/** The first component of the type, with its defaults filled in. */
export function findComponent(list: readonly ComponentRecord[], type: string): ComponentRecord | undefined {
  const record = list.find(component => component.type === type);
  return record && withDefaults(record);
}

/** The first component that fills the slot, or the slot's usual one. */
export function slotComponent(list: readonly ComponentRecord[], slot: ComponentSlot): ComponentRecord {
  const record = list.find(component => catalogByType.get(component.type)?.slot === slot);
  return record ? withDefaults(record) : componentDefaults(slotDefaults[slot]);
}
