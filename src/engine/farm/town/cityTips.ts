// What the town lacks, in the order in which it matters.
import { buildingObjects } from '../core/building/buildingObjects';
import { buildingCatalog } from '../core/catalog/buildings';
import { builtEntries, countBuilt } from '../core/catalog/prices';
import { firstSight } from '../core/openings';
import { powered } from '../core/production/power';
import { farmState } from '../core/save/state';
import { forName } from '../front/grammar';
import { ownedZones } from '../world/terrain/zones';
import { foodShopsByDistance, pavedShare } from './townMeasures';

/**
 * With fewer than this in the pantry the panel tells of it; exactly three is enough.
 */
const fewMeals = 3;

/**
 * The order of the groups is the order on the panel. Each gives an empty list when it has nothing
 * to say, so an empty result means that nothing is lacking.
 */
export function cityTips(): string[] {
  return [...visitorTips(), ...energyTips(), ...landTips(), ...pantryTips()];
}

function visitorTips(): string[] {
  // Without anything to see nobody comes, so this tip stands alone and the ones on food, roads and
  // shops wait.
  if (!firstSight()) {
    return ['🦒 Construa bichos exóticos ou atrações (aba Exóticos): são eles que trazem visitantes.'];
  }
  const foodShops = foodShopsByDistance({ x: 0, z: 0 });
  const tips: string[] = [];
  if (foodShops.length === 0) {
    tips.push('🍔 Visitantes sentem fome! Construa uma Barraca de lanches, um Food truck ou um Restaurante.');
  } else {
    // One food shop near the sights is enough to silence this.
    if (!foodShops.some(({ isNear }) => isNear)) {
      tips.push('🍔 Coloque a comida perto das atrações: quem come ali gasta o dobro.');
    }
    // Asked only once there is a food shop, because the tip is about selling more there.
    if (countBuilt('galpao') === 0) {
      tips.push('📦 Um Galpão de comida faz a lanchonete vender mais e aumenta a despensa dos ajudantes.');
    }
  }
  if (pavedShare() < 0.5) {
    tips.push('🛣️ Pavimente as ruas (botão acima): chegam mais visitantes e eles gastam mais.');
  }
  if (countBuilt('estacionamento') === 0) tips.push('🅿️ Um Estacionamento traz mais gente de uma vez.');
  // Shops that sell food don't count here; only one of another kind makes this tip go away.
  if (!builtEntries().some(({ shop }) => shop && !shop.food)) {
    tips.push('🧸 Lojas de lembranças perto dos exóticos aumentam o ingresso.');
  }
  return tips;
}

/** One building at a time. */
function energyTips(): string[] {
  const { built, damaged } = farmState;
  for (const id in built) {
    const { use, name } = buildingCatalog[built[id] ?? ''] ?? {};
    // Passes over what needs no energy, is damaged, has no object in the scene or is powered. An
    // id missing from the catalogue has no `use` and is passed over as well.
    if (!use || !name || damaged[id] || !buildingObjects.has(id) || powered.has(id)) continue;
    const is = forName(name, 'está', 'estão');
    // Returns at the first one found, so the next building is named only after this one is dealt
    // with.
    return [`⚡ ${name} ${is} sem energia: construa painéis solares ☀️. Sem energia não recebe visitantes.`];
  }
  return [];
}

function landTips(): string[] {
  const land = ownedZones();
  const tips: string[] = [];
  if (!land.some(({ beach }) => beach)) {
    // Beach first, then the marina: the second tip makes sense only to someone who already owns
    // sand to build it on.
    tips.push('🏖️ Siga para o sul até o mar: um terreno de praia abre bares, surf, aquário e geleiras.');
  } else if (countBuilt('marina') === 0) {
    tips.push(
      '⛵ Construa uma Marina na areia: ela traz o barco para chegar aos terrenos de mar (rede de pesca, bar flutuante, farol).',
    );
  }
  if (land.some(({ cold }) => cold)) {
    tips.push('❄️ Recintos de frio (pinguim, urso-polar, foca, rena…) nas Terras geladas rendem +30%.');
  }
  // Only an island zone without `rect` counts as reached; one that has a `rect` leaves the tip
  // below standing.
  const hasIsle = land.some(({ island, rect }) => island && !rect);
  // Shown between the first shoal and the first such island, so a player without any sea isn't
  // told to go on buying it.
  if (land.some(({ shoal }) => shoal) && !hasIsle) {
    tips.push('🏝️ Continue comprando mar: lá longe tem ilhas para plantar e esqueletos com baús.');
  }
  return tips;
}

function pantryTips(): string[] {
  if (farmState.pantry >= fewMeals) return [];
  return ['🍽 A despensa está baixa: os ajudantes precisam de comida para trabalhar.'];
}
