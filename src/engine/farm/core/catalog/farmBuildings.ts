// The buildings of the farm itself, a table for each tab of the build menu, in the order of its cards.
import type { BuildingRows } from './rows';

/** Each has four beds of its crop. */
// biome-ignore format: one building a line
export const cropFields: BuildingRows = {
  milho:     ['Milho',     '🌽',  150,  8, '🪵1', { crop: 'milho' }, '4 canteiros · 🌽'],
  trigo:     ['Trigal',    '🌾',  200, 10, '🪵1', { crop: 'trigo' }, '4 canteiros · 🌾'],
  morango:   ['Morangos',  '🍓',  350, 15, '🪵2', { crop: 'morango' }, '4 canteiros · 🍓'],
  tomate:    ['Tomates',   '🍅',  400, 15, '🪵2', { crop: 'tomate' }, '4 canteiros · 🍅'],
  alface:    ['Alface',    '🥬',  250, 10, '🪵1', { crop: 'alface' }, '4 canteiros · 🥬'],
  cenoura:   ['Cenouras',  '🥕',  450, 15, '🪵2', { crop: 'cenoura' }, '4 canteiros · 🥕'],
  batata:    ['Batatas',   '🥔',  400, 15, '🪵2', { crop: 'batata' }, '4 canteiros · 🥔'],
  arroz:     ['Arroz',     '🍚',  380, 15, '🪵2', { crop: 'arroz' }, '4 canteiros · 🍚'],
  soja:      ['Soja',      '🫘',  380, 15, '🪵2', { crop: 'soja' }, '4 canteiros · 🫘'],
  pimenta:   ['Pimentas',  '🌶️',  600, 18, '🪵2', { crop: 'pimenta' }, '4 canteiros · 🌶️'],
  uva:       ['Uvas',      '🍇', 1100, 25, '🪵3', { crop: 'uva' }, '4 canteiros · 🍇 (vira vinho)'],
  cafezal:   ['Café',      '🌰', 1000, 25, '🪵3', { crop: 'cafe' }, '4 pés · 🌰 grão de café'],
  algodao:   ['Algodão',   '☁️',   700, 20, '🪵2', { crop: 'algodao' }, '4 canteiros · ☁️ (vira tecido)'],
  cana:      ['Cana',      '🎋',  350, 15, '🪵2', { crop: 'cana' }, '4 canteiros · 🎋 (vira açúcar)'],
  coqueiros: ['Coqueiros', '🥥',  800, 25, '',    { crop: 'coco', beachCrop: true }, '3 coqueiros de verdade: crescem devagar, ficam e dão 🥥 quando grandes · feito para a areia'],
  melancia:  ['Melancias', '🍉',  900, 25, '🪵3', { crop: 'melancia' }, '4 canteiros · 🍉'],
  abobora:   ['Abóboras',  '🎃',  600, 20, '🪵3', { crop: 'abobora' }, '4 canteiros · 🎃'],
};

/** They give a good by themselves. */
// biome-ignore format: one building a line
export const animalHouses: BuildingRows = {
  galinheiro: ['Galinheiro',       '🐔',  250, 20, '🪵4',     { critters: { kind: 'hen', n: 3, yard: 'front' }, good: 'ovo', cycle: 18 }, '🥚 a cada 18s'],
  colmeia:    ['Colmeias',         '🐝',  600, 30, '🪵3 🪨1', { good: 'mel', cycle: 28 }, '🍯 a cada 28s'],
  chiqueiro:  ['Chiqueiro',        '🐷',  800, 30, '🪵6',     { critters: { kind: 'pig', n: 3, yard: 'in' }, good: 'bacon', cycle: 22 }, '🥓 a cada 22s'],
  aprisco:    ['Ovelhas',          '🐑', 1000, 30, '🪵6',     { critters: { kind: 'sheep', n: 3, yard: 'in' }, good: 'la', cycle: 26 }, '🧶 lã a cada 26s'],
  cabras:     ['Cabras',           '🐐',  900, 30, '🪵6',     { critters: { kind: 'goat', n: 3, yard: 'in' }, good: 'leite', cycle: 20 }, '🥛 leite a cada 20s'],
  patos:      ['Patos',            '🦆',  700, 25, '🪵5',     { critters: { kind: 'duck', n: 4, yard: 'in' }, good: 'pena', cycle: 18 }, '🪶 pena a cada 18s'],
  coelheira:  ['Coelhos',          '🐇',  650, 25, '',        { critters: { kind: 'rabbit', n: 4, yard: 'in' }, good: 'pelo', cycle: 20 }, '🐇 pelo a cada 20s'],
  codornas:   ['Codornas',         '🐦',  450, 18, '',        { critters: { kind: 'quail', n: 5, yard: 'front' }, good: 'ovo', cycle: 10 }, '🥚 a cada 10s'],
  perus:      ['Perus',            '🦃', 1100, 30, '🪚2',     { critters: { kind: 'turkey', n: 3, yard: 'in' }, good: 'pena', cycle: 14 }, '🪶 pena a cada 14s'],
  alpacas:    ['Alpacas',          '🦙', 2400, 40, '🪚4',     { critters: { kind: 'alpaca', n: 3, yard: 'in' }, good: 'la', cycle: 16 }, '🧶 lã fina a cada 16s'],
  tanque:     ['Tanque de peixes', '🐟', 1800, 35, '🧱4',     { good: 'peixe', cycle: 16 }, '🐟 peixe a cada 16s'],
  estufa:     ['Estufa de flores', '🌷', 2200, 40, '🪚4 🔩2', { good: 'flor', cycle: 22 }, '🌷 flores a cada 22s'],
  pasto:      ['Pasto',            '🐮',  400, 15, '🪵4',     {}, 'cabem 3 vacas · 3 em linha = pasto grande (12)'],
  pomar:      ['Pomar',            '🍎',  700, 25, '🪵3',     { good: 'maca', cycle: 25 }, '🍎 a cada 25s'],
};

/** They turn goods into better ones. */
// biome-ignore format: one building a line
export const factories: BuildingRows = {
  peixaria:      ['Peixaria',        '🍤', 3500, 50, '🪚6 🧱4',               { recipe: { in: { peixe: 2 }, out: 'frito', cycle: 18 } }, '🐟×2 → 🍤 peixe frito'],
  floricultura:  ['Floricultura',    '💐', 4000, 50, '🪚6 🧱4',               { recipe: { in: { flor: 3 }, out: 'buque', cycle: 20 } }, '🌷×3 → 💐 buquê'],
  pipoqueira:    ['Pipoqueira',      '🍿',  500, 25, '🪵4 🪨2',               { recipe: { in: { milho: 2 }, out: 'pipoca', cycle: 12 } }, '🌽×2 → 🍿'],
  moinho:        ['Moinho',          '🌬',  900, 40, '🪵6 🪨4',               { recipe: { in: { trigo: 3 }, out: 'farinha', cycle: 15 } }, '🌾×3 → 🥣 farinha'],
  queijaria:     ['Queijaria',       '🧀', 1200, 45, '🪵5 🪨5 🪚3',           { recipe: { in: { leite: 2 }, out: 'queijo', cycle: 18 } }, '🥛×2 → 🧀'],
  geleias:       ['Geleias',         '🫙', 1400, 45, '🪵5 🪨4 🪚3',           { recipe: { in: { morango: 3 }, out: 'geleia', cycle: 20 } }, '🍓×3 → 🫙'],
  sucos:         ['Sucos',           '🧃', 1300, 45, '🪵5 🪨4 🪚3',           { recipe: { in: { maca: 2 }, out: 'suco', cycle: 15 } }, '🍎×2 → 🧃'],
  padaria:       ['Padaria',         '🍞', 2500, 60, '🪵8 🪨8 🪚4',           { recipe: { in: { farinha: 1, ovo: 1 }, out: 'pao', cycle: 22 } }, '🥣 + 🥚 → 🍞'],
  confeitaria:   ['Confeitaria',     '🎂', 4000, 80, '🪵10 🪨12 🪚6 🧱4',     { recipe: { in: { farinha: 1, ovo: 1, leite: 1 }, out: 'bolo', cycle: 30 } }, '🥣 + 🥚 + 🥛 → 🎂'],
  tortas:        ['Tortas',          '🥧', 5000, 80, '🪵10 🪨12 🪚6 🧱4',     { recipe: { in: { abobora: 1, farinha: 1, ovo: 1 }, out: 'torta', cycle: 32 } }, '🎃 + 🥣 + 🥚 → 🥧'],
  usina:         ['Usina de açúcar', '🧂', 1600, 50, '🪵8 🪨6 🪚4 🔩2',       { recipe: { in: { cana: 3 }, out: 'acucar', cycle: 18 } }, '🎋×3 → 🧂 açúcar'],
  sorveteria:    ['Sorveteria',      '🍦', 3000, 60, '🪵10 🪨8 🪚6 🧱4 🔩2',  { recipe: { in: { leite: 1, acucar: 1 }, out: 'sorvete', cycle: 22 } }, '🥛 + 🧂 → 🍦'],
  doceria:       ['Doceria',         '🍬', 3200, 60, '🪵10 🪨8 🪚6 🧱4',      { recipe: { in: { acucar: 1, morango: 1 }, out: 'doce', cycle: 22 } }, '🧂 + 🍓 → 🍬'],
  churrasqueira: ['Churrasqueira',   '🍢', 2800, 55, '🪵8 🪨10 🧱4 🔩2',      { recipe: { in: { bacon: 1, milho: 1 }, out: 'espetinho', cycle: 20 } }, '🥓 + 🌽 → 🍢'],
  costura:       ['Costura',         '👕', 4500, 80, '🪵12 🪨10 🪚8 🔩4',     { recipe: { in: { tecido: 1 }, out: 'roupa', cycle: 30 } }, '🧵 → 👕 roupa'],
  cafeteria:     ['Cafeteria',       '☕', 2400, 50, '🪵6 🪨4 🪚4 🧱2',       { recipe: { in: { cafe: 2 }, out: 'bebida', cycle: 18 } }, '🌰×2 → ☕'],
  vinicola:      ['Vinícola',        '🍷', 5000, 80, '🪵8 🪨6 🪚6 🧱4',       { recipe: { in: { uva: 3 }, out: 'vinho', cycle: 34 } }, '🍇×3 → 🍷'],
  molhos:        ['Molhos',          '🥫', 2200, 45, '🪵6 🪨4 🪚4',           { recipe: { in: { tomate: 1, pimenta: 1 }, out: 'molho', cycle: 20 } }, '🍅 + 🌶️ → 🥫'],
  arrozeira:     ['Sushi',           '🍙', 1800, 40, '🪵6 🪨4 🪚4',           { recipe: { in: { arroz: 2 }, out: 'sushi', cycle: 16 } }, '🍚×2 → 🍙'],
  fiacao:        ['Fiação',          '☁️',  2000, 45, '🪵6 🪨4 🪚6',           { recipe: { in: { algodao: 2 }, out: 'tecido', cycle: 22 } }, '☁️×2 → 🧵 tecido'],
  travesseiros:  ['Travesseiros',    '🛏️', 4200, 70, '🪵8 🪨6 🪚6 🔩2',       { recipe: { in: { pena: 2, tecido: 1 }, out: 'travesseiro', cycle: 30 } }, '🪶×2 + 🧵 → 🛏️'],
  tecelagem:     ['Tecelagem',       '🧵', 2200, 60, '🪵8 🪨6 🪚6',           { recipe: { in: { la: 2 }, out: 'tecido', cycle: 24 } }, '🧶×2 → 🧵 tecido'],
  pizzaria:      ['Pizzaria',        '🍕', 6000, 90, '🪵12 🪨15 🪚8 🧱6 🔩2', { recipe: { in: { farinha: 1, queijo: 1, tomate: 1 }, out: 'pizza', cycle: 35 } }, '🥣 + 🧀 + 🍅 → 🍕'],
};

/** Houses, materials, water and staff. */
// biome-ignore format: one building a line
export const services: BuildingRows = {
  viveiro:    ['Viveiro de árvores', '🌲', 1000,  35, '',                         { wood: 1 / 6 }, '🪵 +1 a cada 6s (sozinho) · madeira que não acaba'],
  pousada:    ['Pousada',            '🏨', 3500,  70, '🪵14 🪨10 🪚12 🧱10',      { cofre: 400 }, 'turistas · cofre +400 🪙/min'],
  limpeza:    ['Serviço de limpeza', '🧹', 2500,  15, '🪵3 🪨1',                  { cleaner: true }, '🧹 vem com 1 funcionário (usa 1 vaga de casa): recolhe o lixo que os visitantes largam depois de comer e a sujeira em qualquer lugar da fazenda'],
  coletor:    ['Coletor de chuva',   '🛢️', 1200,  20, '',                         { waterCap: 40, rainWater: 3 }, '💧 guarda +40 e enche quando chove (precisa do Barômetro)'],
  canteiro:   ['Canteiro de obras',  '👷', 5000,  30, '',                         {}, 'vem com 2 construtores: não contam como ajudantes, priorizam obras e peças faltando e constroem 2× mais rápido'],
  casa:       ['Casa',               '🏠',  900,  45, '🪵6 🪨6',                  { cofre: 120 }, 'abriga 3 ajudantes · cofre +120 🪙/min'],
  poco:       ['Poço',               '🪣',  300,  20, '🪨6',                      { water: 0.25 }, '💧 +1 a cada 4s'],
  pipa:       ['Carreta-pipa',       '🚛', 1500,  30, '',                         { waterCap: 60 }, '💧 guarda +60'],
  caixa:      ["Caixa d'água" ,      '🛢',  600,  30, '🪵8 🪨4 🔩2',              { waterCap: 30 }, '💧 guarda +30'],
  mina:       ['Mina de ferro',      '🔩', 2500,  50, '🪚6 🧱4',                  { iron: 1 / 12 }, '🔩 +1 a cada 12s (sozinha) · o ferro das máquinas e prédios grandes'],
  pedreira:   ['Pedreira',           '⛏',  1500,  45, '🪵10',                     { stone: 0.125 }, '🪨 +1 a cada 8s (sozinha)'],
  garagem:    ['Garagem',            '🅿️', 1200,  30, '🪵10 🪨8 🔩4',             { garage: true }, 'compre carro, trator e máquinas'],
  serraria:   ['Serraria',           '🪚', 1200,  40, '🪵12 🪨4',                 { convert: { from: { madeira: 2 }, to: 'tabua', every: 8 } }, '🪵×2 → 🪚 tábua (sozinha)'],
  olaria:     ['Olaria',             '🧱', 1400,  45, '🪵6 🪨10',                 { convert: { from: { pedra: 2, agua: 2 }, to: 'tijolo', every: 10 } }, '🪨×2 + 💧2 → 🧱 tijolo (sozinha)'],
  enfermaria: ['Enfermaria',         '🏥', 2500,  50, '🪵8 🪨6 🪚8 🧱6',          {}, 'feridos se recuperam 3× mais rápido'],
  hotel:      ['Hotel',              '🏩', 9000, 120, '🪵24 🪨30 🪚20 🧱30 🔩10', { cofre: 1200 }, 'muitos turistas · cofre +1.200 🪙/min'],
  celeiro:    ['Celeiro',            '🏚', 1200,  60, '🪵10 🪨4 🪚6',             { bagPlus: 6 }, 'mochila +6 🎒'],
};

/** Against thieves, pests and hordes. */
// biome-ignore format: one building a line
export const defences: BuildingRows = {
  armadilha:  ['Armadilha',     '🪤',  400, 10, '🪚1',               { trap: 6 }, 'pequena: vai no + entre as marcações · pega raposa, guaxinim, corvo, javali e jacaré (raio 6)'],
  torre:      ['Torre de tiro', '🗼',  800, 30, '🪵8 🪨6 🔩2',       { turret: { range: 9, dmg: 30, every: 0.9 } }, 'atira em zumbis · alcance 9'],
  barricada:  ['Barricada',     '🧱',  300, 10, '🪵6 🪨4',           { taunt: true, hpMax: 400 }, 'aguenta e atrai os zumbis'],
  espantalho: ['Espantalho',    '🎃',  250,  8, '🪵3',               { scare: { range: 6, dps: 14 } }, 'espanta pragas · alcance 6'],
  canhao:     ['Canhão',        '💣', 2600, 45, '🪵4 🪨12 🧱6 🔩8',  { turret: { range: 12, dmg: 90, every: 2.6 } }, 'tiro forte · alcance 12'],
  muralha:    ['Muralha',       '🏰',  900, 25, '🪵4 🪨10 🧱12',     { hpMax: 1200, taunt: true }, 'muita vida · atrai os zumbis'],
  quartel:    ['Quartel',       '🪖', 2500, 60, '🪵12 🪨12 🧱6 🔩4', { guards: 1 }, 'libera guardas (1 por nível)'],
};

/** Power, and machines that work by themselves. */
// biome-ignore format: one building a line
export const machines: BuildingRows = {
  solar:         ['Painel solar',       '☀️',  2500, 30, '🔩3',      { power: 2 }, '⚡ +2 energia (sozinho)'],
  gerador:       ['Gerador',            '⚡', 6000, 50, '🧱4 🔩8',  { power: 6 }, '⚡ +6 energia (sozinho)'],
  bomba:         ["Bomba d'água" ,      '🚰', 2000, 30, '🔩3',      { use: 1 }, 'gasta ⚡1 · 💧 rápido perto do rio · guarda +20'],
  aspersor:      ['Aspersor',           '💦', 2500, 30, '🔩2',      { use: 1 }, 'pequeno: vai no + entre as marcações · gasta ⚡1 + 💧 · rega os quadrados dos lados'],
  esteira:       ['Esteira',            '🛤️', 3000, 40, '🪚4 🔩4',  { use: 1 }, 'pequena: vai no + entre as marcações · gasta ⚡1 · leva do prédio Nv2+ vizinho para a fábrica Nv2+ vizinha (ou à feira)'],
  colheitadeira: ['Colheitadeira',      '🚜', 8000, 60, '🔩8 🪚6',  { use: 2, auto: { model: 'tractor', size: 1.6, tf: 'combine_01a', tfSize: 2.5, cap: 10, want: ['bed'] } }, 'gasta ⚡2 · colhe as plantações sozinha e vende na feira'],
  caminhaolixo:  ['Caminhão de lixo',   '🚛', 7000, 40, '🔩6 🪚2',  { auto: { model: 'truckFlat', size: 1.9, cap: 0, want: [], litter: true } }, '♻️ recolhe o lixo bem mais rápido que os funcionários e manda para reciclar · vem com motorista se houver vaga em casa; senão um ajudante vai dirigir'],
  caminhao:      ['Caminhão de vendas', '🚚', 9000, 60, '🔩10 🪚4', { use: 2, auto: { model: 'truckFlat', size: 1.9, cap: 12, want: ['build', 'cow', 'wild'] } }, 'gasta ⚡2 · recolhe ovos, leite, mel e frutas dos prédios e vende na feira'],
  barometro:     ['Barômetro',          '🌡️',  600, 10, '',         {}, 'pequeno: mede temperatura e umidade e capta a chuva. Sem ele a chuva não chega à sua fazenda'],
};
