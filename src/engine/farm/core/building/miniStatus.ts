// What a small machine has and what it lacks, in words.
import { buildingCatalog } from '../catalog/buildings';
import { goodIcon } from '../catalog/goods';
import { distance } from '../math';
import { type BeltLink, isFitForBelts, machineReach, marketNear, routeMinLevel, takes } from '../production/beltLinks';
import { beltLink, connectBelt } from '../production/belts';
import { powered } from '../production/power';
import { type Factory, type GoodsBuilding, type Producer, producers } from '../production/producers';
import { isBedWithin } from '../production/sprinklers';
import { farmState } from '../save/state';
import { miniSpotById } from './miniSpots';
import { miniObjs, miniSprinkler } from './minis';

/**
 * The sign at the start of a line is also read by code: some time after a purchase the panel opens
 * by itself unless each line starts with ✅. A new line needs its sign in front.
 */
export interface MiniStatus {
  /** Markup, a paragraph each. */
  readonly lines: readonly string[];
  /** What is to be written over the buildings around it. */
  readonly marks: readonly StatusMark[];
}

export interface StatusMark {
  readonly record: GoodsBuilding | Factory;
  readonly text: string;
}

/**
 * Shared by all machines without work. Having no lines, it counts as nothing missing.
 */
const nothing: MiniStatus = { lines: [], marks: [] };

/**
 * Puts the line about energy before those of the machine's own kind. An empty gap and a kind
 * without `use` give no lines at all.
 */
export function miniStatus(id: string): MiniStatus {
  const kind = farmState.mini?.[id] ?? '';
  if (!buildingCatalog[kind]?.use) return nothing;
  const hasPower = powered.has(`mini:${id}`);
  const power = hasPower
    ? '✅ Energia ⚡ ligada'
    : '❌ <b>Sem energia</b>: construa um Painel solar ☀️ ou um Gerador ⚡ (em qualquer lugar)';
  // Whatever has a `use` and isn't a belt is described as a sprinkler, so another working kind
  // needs a branch of its own here.
  const { lines, marks } = kind === 'esteira' ? beltStatus(id, hasPower) : sprinklerStatus(id);
  return { lines: [power, ...lines], marks };
}

/**
 * Without lines there is no box either, and the panel shows just its buttons.
 */
export function miniDiagnosis(id: string): string {
  const { lines } = miniStatus(id);
  return lines.length > 0 ? `<div class="mdiag">${lines.map(line => `<p>${line}</p>`).join('')}</div>` : '';
}

function sprinklerStatus(id: string): MiniStatus {
  const place = miniSpotById(id);
  // The same reach that tickMinis gives the sprinkler for its work, so the count agrees with what
  // gets watered.
  const beds = producers.filter(record => record.kind === 'bed' && isBedWithin(record, place, miniSprinkler.reach));
  return {
    lines: [
      beds.length > 0
        ? `✅ ${beds.length} canteiros perto para regar`
        : '❌ <b>Nenhuma plantação perto</b>: ponha o aspersor no + encostado numa plantação',
      farmState.res.agua >= 1 ? '✅ Tem 💧 água' : '❌ <b>Sem 💧 água</b>: faça um poço ou tanque',
    ],
    marks: [],
  };
}

function beltStatus(id: string, hasPower: boolean): MiniStatus {
  const belt = miniObjs.get(id);
  // What changed since the belt last looked around counts already.
  const link = belt && (hasPower ? connectBelt(belt, 'mini') : beltLink(belt));
  // A belt that has no object in the world has no link either and gets the explanation of the
  // search.
  return link ? linkStatus(link) : searchStatus(id, hasPower);
}

function linkStatus({ source, target }: BeltLink): MiniStatus {
  const end = target === 'sell' ? '💰 feira' : titleOf(target);
  const marks: StatusMark[] = [{ record: source, text: '① pega aqui' }];
  // The market is no building with a record, so a belt that sells has one mark only.
  if (target !== 'sell') marks.push({ record: target, text: '② leva para cá' });
  return { lines: [`✅ <b>Funcionando</b>: ${goodIcon(source.good)} ${recordEntry(source).name} ➜ ${end}`], marks };
}

/** What stands around a belt without a link, and why it doesn't do. */
function searchStatus(id: string, hasPower: boolean): MiniStatus {
  const place = miniSpotById(id);
  const around = producers.filter(record => distance(record, place) < machineReach);
  // The cast is needed because the test of `good` makes this more than a test of the type; the
  // filter for factories below narrows by itself.
  const sources = around.filter(record => record.kind === 'build' && record.good !== '') as GoodsBuilding[];
  const factories = around.filter(record => record.kind === 'proc');
  // One fitting source is enough. With no source around, it is false for each factory.
  const isUser = (factory: Factory): boolean => sources.some(({ good }) => takes(good)(factory));
  const sells = marketNear(place).length > 0;

  // Line and mark are made together, sources before factories, so the text in the panel and the
  // signs over the buildings tell the same.
  const parts = [...sources.map(sourceStatus), ...factories.map(factory => factoryStatus(factory, isUser(factory)))];
  const lines = parts.map(({ line }) => line);
  if (sources.length === 0) {
    // Goes in front, before the lines of any factories, since a belt without a source has nothing
    // to carry.
    lines.unshift(
      '❌ <b>Nenhum prédio que produz encostado</b>: a esteira vai no + <b>entre</b> um prédio que produz (galinheiro, pomar, coelhos…) e uma fábrica',
    );
  }
  if (factories.length === 0) {
    lines.push(
      sells
        ? '💰 Sem fábrica do lado: ela leva direto para a feira'
        : '❌ <b>Nenhuma fábrica do lado</b> e a feira está longe',
    );
  }
  // The level and state of the factory count here, not only its recipe: one that is unfit is no
  // target, but a market nearby still is.
  const hasTarget = sells || factories.some(factory => isUser(factory) && isFitForBelts(factory));
  // Asked only with power, because only then has beltStatus just searched for a link. Without
  // power its absence says nothing about the way.
  if (hasPower && hasTarget && sources.some(isFitForBelts)) {
    lines.push('❌ O caminho no chão está bloqueado: mude a esteira de lugar ou tire o que está no meio');
  }
  return { lines, marks: parts.map(({ mark }) => mark) };
}

interface PartStatus {
  readonly line: string;
  readonly mark: StatusMark;
}

/**
 * The words name Nv2 outright while the test uses routeMinLevel; if that changes, the texts here
 * and in factoryStatus must follow.
 */
function sourceStatus(record: GoodsBuilding): PartStatus {
  const ok = record.lvl >= routeMinLevel;
  const title = `${titleOf(record)} <b>Nv${record.lvl}</b> faz ${goodIcon(record.good)}`;
  return {
    line: ok ? `✅ ${title}` : `❌ ${title} → precisa <b>Nv2</b> (junte 3 iguais)`,
    mark: { record, text: ok ? '① pega aqui ✅' : '① precisa Nv2 ⚠️' },
  };
}

function factoryStatus(record: Factory, uses: boolean): PartStatus {
  // Kinds only, no amounts: flour 1 and egg 1 give 🥣🥚.
  const inputs = Object.keys(record.recipe.in).map(goodIcon).join('');
  const title = `${titleOf(record)} Nv${record.lvl}: usa ${inputs}`;
  // Comes before the level, as a higher level wouldn't help a factory that has no use for the
  // goods.
  if (!uses) {
    return { line: `❌ ${title} (não usa o que o vizinho faz)`, mark: { record, text: '② não usa ❌' } };
  }
  const ok = record.lvl >= routeMinLevel;
  return {
    line: ok ? `✅ ${title}` : `❌ ${title} → precisa <b>Nv2</b>`,
    mark: { record, text: ok ? '② leva para cá ✅' : '② precisa Nv2 ⚠️' },
  };
}

function titleOf(record: Producer): string {
  const { icon, name } = recordEntry(record);
  return `${icon} ${name}`;
}

function recordEntry({ id = '' }: Producer): { icon: string; name: string } {
  // A record without an id, or whose key the catalog doesn't know, gets a general name, so the
  // diagnosis can still be written.
  return buildingCatalog[farmState.built[id] ?? ''] ?? { icon: '🏠', name: 'prédio' };
}
