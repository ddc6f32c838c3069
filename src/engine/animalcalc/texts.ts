// The app's texts and their translations.
import type { TextRow } from '../base/language';

// biome-ignore format: one text a line
export const animalCalcTexts: readonly TextRow[] = [
  // Home
  ['Vamos contar?', "Let's count!", '¿Contamos?', 'On compte\u00a0?', '来数一数吧！'],
  ['Jogos matemáticos', 'Math games', 'Juegos de mates', 'Jeux de calcul', '数学游戏'],
  ['Merge matemático', 'Number match', 'Une los números', 'Paires de nombres', '数字配对'],
  ['Calculadora', 'Calculator', 'Calculadora', 'Calculatrice', '计算器'],
  ['Contar', 'Count', 'Contar', 'Compter', '数数'],
  ['Somar', 'Add', 'Sumar', 'Ajouter', '加法'],
  ['Subtrair', 'Subtract', 'Restar', 'Soustraire', '减法'],
  ['Multiplicar', 'Multiply', 'Multiplicar', 'Multiplier', '乘法'],
  ['Dividir', 'Divide', 'Dividir', 'Partager', '除法'],

  // Names of buttons that show a picture only
  ['som', 'sound', 'sonido', 'son', '声音'],
  ['adultos', 'grown-ups', 'adultos', 'adultes', '家长'],
  ['voltar', 'back', 'volver', 'retour', '返回'],
  ['idioma', 'language', 'idioma', 'langue', '语言'],

  // For adults
  ['Segure por 1 segundo (adultos)', 'Hold for 1 second (grown-ups)', 'Mantén pulsado 1 segundo (adultos)', 'Appuie pendant 1 seconde (adultes)', '长按 1 秒（家长）'],
  ['Privacidade', 'Privacy', 'Privacidad', 'Confidentialité', '隐私'],
  ['Termos', 'Terms', 'Términos', 'Conditions', '条款'],

  // Questions
  ['Quantos bichinhos tem aqui?', 'How many animals are here?', '¿Cuántos animalitos hay aquí?', "Combien d'animaux y a-t-il ici\u00a0?", '这里有几只小动物？'],
  ['Quantos bichinhos ao todo?', 'How many animals in all?', '¿Cuántos animalitos hay en total?', "Combien d'animaux en tout\u00a0?", '一共有几只小动物？'],
  ['Quantos bichinhos ficaram?', 'How many animals are left?', '¿Cuántos animalitos quedaron?', "Combien d'animaux reste-t-il\u00a0?", '还剩几只小动物？'],
  ['Quantos bichinhos ao todo? (1 grupo de {b})', 'How many animals in all? (1 group of {b})', '¿Cuántos animalitos hay en total? (1 grupo de {b})', "Combien d'animaux en tout\u00a0? (1 groupe de {b})", '一共有几只小动物？（1 组，每组 {b} 只）'],
  ['Quantos bichinhos ao todo? ({a} grupos de {b})', 'How many animals in all? ({a} groups of {b})', '¿Cuántos animalitos hay en total? ({a} grupos de {b})', "Combien d'animaux en tout\u00a0? ({a} groupes de {b})", '一共有几只小动物？（{a} 组，每组 {b} 只）'],
  ['Dividindo igualmente em {b} pratos, quantos em cada prato?', 'Shared equally on {b} plates, how many on each plate?', 'Si repartimos por igual en {b} platos, ¿cuántos hay en cada plato?', 'Partagés également dans {b} assiettes, combien dans chaque assiette\u00a0?', '平均分到 {b} 个盘子里，每个盘子有几只？'],
  ['os bichos riscados vão embora', 'the crossed-out animals go away', 'los animales tachados se van', "les animaux barrés s'en vont", '划掉的小动物离开了'],
  ['Subiu para o nível {n}!', 'Up to level {n}!', '¡Subiste al nivel {n}!', 'Tu passes au niveau {n}\u00a0!', '升到第 {n} 级了！'],
  ['Vamos praticar um pouquinho mais!', "Let's practice a little more!", '¡Practiquemos un poquito más!', "Entraînons-nous encore un peu\u00a0!", '我们再多练习一下吧！'],

  // Result
  ['Muito bem!', 'Well done!', '¡Muy bien!', 'Bravo\u00a0!', '真棒！'],
  ['{n} erros', '{n} mistakes', '{n} errores', '{n} erreurs', '错了 {n} 次'],
  ['1 erro', '1 mistake', '1 error', '1 erreur', '错了 1 次'],
  ['Jogar de novo', 'Play again', 'Jugar otra vez', 'Rejouer', '再玩一次'],
  ['Início', 'Home', 'Inicio', 'Accueil', '首页'],

  // Merge game
  ['Toque em duas bolhas que somam {t}', 'Tap two bubbles that add up to {t}', 'Toca dos burbujas que sumen {t}', "Touche deux bulles dont la somme fait {t}", '点两个相加等于 {t} 的泡泡'],
  ['Toque em duas bolhas que subtraídas dão {t}', 'Tap two bubbles that subtract to {t}', 'Toca dos burbujas que restadas den {t}', 'Touche deux bulles dont la différence fait {t}', '点两个相减等于 {t} 的泡泡'],
  ['Toque em duas bolhas que multiplicadas dão {t}', 'Tap two bubbles that multiply to {t}', 'Toca dos burbujas que multiplicadas den {t}', 'Touche deux bulles dont le produit fait {t}', '点两个相乘等于 {t} 的泡泡'],
  ['Toque em duas bolhas que divididas dão {t}', 'Tap two bubbles that divide to {t}', 'Toca dos burbujas que divididas den {t}', 'Touche deux bulles dont le quotient fait {t}', '点两个相除等于 {t} 的泡泡'],

  // Calculator
  ['sobram {n}', '{n} left over', 'sobran {n}', 'reste {n}', '余 {n}'],
  ['sobra 1', '1 left over', 'sobra 1', 'reste 1', '余 1'],
  ['Números grandes demais para os bichos!', 'Numbers too big for the animals!', '¡Números demasiado grandes para los animales!', 'Nombres trop grands pour les animaux\u00a0!', '数字太大了，小动物摆不下！'],
  ['Falta 1 bichinho para tirar {b}!', '1 more animal is needed to take away {b}!', '¡Falta 1 animalito para quitar {b}!', 'Il manque 1 animal pour en enlever {b}\u00a0!', '还差 1 只小动物，才能拿走 {b} 只！'],
  ['Faltam {n} bichinhos para tirar {b}!', '{n} more animals are needed to take away {b}!', '¡Faltan {n} animalitos para quitar {b}!', 'Il manque {n} animaux pour en enlever {b}\u00a0!', '还差 {n} 只小动物，才能拿走 {b} 只！'],
  ['Abaixo de zero não há bichinhos!', 'There are no animals below zero!', '¡Por debajo de cero no hay animalitos!', "En dessous de zéro, il n'y a plus d'animaux\u00a0!", '零以下就没有小动物了！'],
  ['Não dá para dividir por zero!', "You can't divide by zero!", '¡No se puede dividir entre cero!', 'On ne peut pas diviser par zéro\u00a0!', '不能除以零！'],
];
