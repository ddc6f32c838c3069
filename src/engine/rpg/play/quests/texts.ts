// The translations of what is said about quests.
import type { TextRow } from '../../../base/language';

// biome-ignore format: one text a line
export const questTexts: readonly TextRow[] = [
  ['Nova missão: {q}', 'New quest: {q}', 'Nueva misión: {q}', 'Nouvelle quête : {q}', '新任务：{q}'],
  ['Missão cumprida: volte a falar com {n}', 'Well done! Go back to {n}', 'Misión cumplida: vuelve a hablar con {n}', 'Mission accomplie : retourne voir {n}', '任务达成：回去找{n}'],
  ['Missão concluída', 'Quest complete', 'Misión completada', 'Quête terminée', '任务完成'],
  ['Masmorra completa!', 'Dungeon cleared!', '¡Mazmorra completada!', 'Donjon terminé !', '地牢通关！'],
  ['O baú da masmorra foi destrancado', "The dungeon's chest is unlocked", 'El cofre de la mazmorra está abierto', 'Le coffre du donjon est déverrouillé', '地牢的宝箱已解锁'],
  ['Recompensa: {i}', 'Reward: {i}', 'Recompensa: {i}', 'Récompense : {i}', '奖励：{i}'],
  ['Um portão se abriu em algum lugar…', 'Somewhere a gate has opened…', 'En algún lugar se ha abierto una puerta…', "Quelque part, une porte s'est ouverte…", '某处有扇门打开了……'],
];
