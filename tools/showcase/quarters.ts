// How the showcase is laid out: one quarter for each zone, drawn as it lies on the map.

export interface Quarter {
  readonly zone: string;
  /** What the zone's signpost says. */
  readonly sign: string;
  /**
   * Its spots from north to south, each row from west to east, by the buildings' keys. A number behind a key is the
   * building's level, `<` belongs to the building left of it, and `.` stays free.
   */
  readonly plan: readonly string[];
  /** Small machines for the gaps between its spots, by turns. */
  readonly gaps?: readonly string[];
}

/** What stands on the start zone, around the farmhouse. */
export const homeQuarter: Readonly<Record<string, string>> = {
  nw2: 'moinho3',
  sw1: 'praca',
  sw2: 'morango',
  sw3: 'morango',
  sw4: 'melancia',
  sw5: 'melancia',
  se2: 'pavoes',
  se3: 'pomar3',
  se4: 'estufa3',
  se5: 'pomar2',
};

// biome-ignore format: each plan is a map
export const quarters: readonly Quarter[] = [
  // The fields lie where the first corn grows. Soy and coffee have the most leaves to draw, and so they grow elsewhere.
  { zone: '-1,0', sign: '🌾 Campos', gaps: ['espantalho', 'aspersor'], plan: [
    'trigo    trigo    milho',
    'trigo    trigo    milho',
    'tomate   alface   cenoura',
    'tomate   batata   cenoura',
  ] },
  { zone: '-2,0', sign: '🌶️ Roças', gaps: ['aspersor', 'espantalho'], plan: [
    'algodao  pimenta  cana',
    'arroz    pimenta  abobora',
    'batata   batata   abobora',
    'celeiro3 pipa     caixa2',
  ] },
  { zone: '-1,-1', sign: '🍎 Pomar', plan: [
    'pomar3   viveiro2 pomar2',
    'colmeia2 pomar    bomba',
  ] },
  { zone: '-1,1', sign: '🍇 Vinhedo', plan: [
    'uva      uva      melancia',
    'melancia tanque2  coletor2',
  ] },

  // All animals of a farm are east of the first cows.
  { zone: '1,0', sign: '🐔 Bichos', plan: [
    'pasto2      <        <',
    'galinheiro2 cabras2  aprisco3',
    'patos2      coelheira chiqueiro',
    'codornas    perus    alpacas2',
  ] },
  { zone: '2,0', sign: '🦁 Savana', plan: [
    'girafas   elefantes   zebras',
    'avestruzes rinocerontes chitas',
    'camelos    bufalos     burros',
    'carneiros  haras      lembrancas',
  ] },

  // The road north: the town, its craftsmen, and the snow.
  { zone: '0,-1', sign: '🏘️ Vila', plan: [
    'casavila2  sobrado2 hotel3 pousadavila2 mercadinho2 sobrado',
    'enfermaria ponto    praca praca       casa3       estacionamento',
  ] },
  { zone: '1,-1', sign: '🎡 Parque', plan: [
    'minigolfe2 <           <',
    'trenzinho3 restaurante2 foodtruck',
  ] },
  { zone: '0,-2', sign: '🍞 Artesãos', gaps: ['esteira'], plan: [
    'pizzaria2     doceria    padaria3  confeitaria2 tortas   sorveteria2',
    'churrasqueira pipoqueira queijaria2 geleias     sucos    cafeteria',
  ] },
  { zone: '-1,-2', sign: '🧵 Tecelões', plan: [
    'fiacao    tecelagem2 costura3',
    'vinicola2 usina      travesseiros',
  ] },
  { zone: '1,-2', sign: '💐 Feira', plan: [
    'floricultura2 peixaria arrozeira',
    'molhos        galpao   pousada',
  ] },
  { zone: '0,-3', sign: '🐧 Gelo', plan: [
    'ursopolar   renas    corujasneve chale3    pinguins2 focas',
    'raposasart  doninhas  sorvetes    chale     morsas    bois',
  ] },
  { zone: '-1,-3', sign: '🏰 Forte', gaps: ['armadilha'], plan: [
    'torre3    quartel3  torre2',
    'barricada canhao2   muralha',
  ] },
  { zone: '-2,-1', sign: '⛏ Minas', plan: [
    'mina2    pedreira2 gerador2',
    'serraria olaria    canteiro',
  ] },
  { zone: '2,-1', sign: '🚚 Pátio', plan: [
    'garagem2      solar    limpeza',
    'colheitadeira caminhao caminhaolixo',
  ] },

  // The road south: along two rivers to the sea.
  { zone: '0,1', sign: '🦩 Lagoa', plan: [
    'cisnes   castores  flamingos hipopotamos lontras   crocodilos',
    'peixeboi  tartarugas lanchonete banheiros  ornitorrincos poco',
  ] },
  { zone: '0,2', sign: '🐼 Selva', plan: [
    'tucanos  gorilas  pandas2 tigres  papagaios  preguicas',
    'antas    lemures   pandasverm kookaburras martins tatus',
  ] },
  { zone: '1,1', sign: '🦘 Austrália', plan: [
    'cangurus coalas  emas',
    'quokkas   diabos  vombates',
  ] },
  { zone: '0,3', sign: '🏖️ Praia', gaps: ['espreguicadeira', 'fogueirap', 'barometro'], plan: [
    'coqueiros boate2  cafe    bar2   quiosque   coqueiros',
    'surf      guardasois marina pier guardasois coqueiros',
  ] },
  { zone: '-1,3', sign: '🐬 Aquários', plan: [
    'aquario aqlulas   aqtropical',
    'coqueiros golfinhos aqcavalos',
  ] },
  { zone: '1,3', sign: '🧊 Geleiras', plan: [
    'aqcarpas geleirap aqaruana',
    'geleirau aqlagostas coqueiros',
  ] },
  { zone: '0,4', sign: '⛵ Baía', gaps: ['lanterna', 'boia', 'gaiola'], plan: [
    'natacao  casaflut2 .  .  barflut2 ostras',
    'patrulha rede      .  .  barcorest2 farol3',
  ] },
  { zone: '0,7', sign: '🌴 Além-mar', gaps: ['espreguicadeira', 'fogueirap'], plan: [
    'coqueiros guardasois coqueiros coqueiros quiosque coqueiros',
    'casavila  coqueiros  chale2    chale2    coqueiros casavila',
  ] },
  { zone: '0,8', sign: '🌈 Vacas', plan: [
    'pasto2 < < pasto2 < <',
    'pomar2 estufa2 soja soja estufa pomar2',
  ] },
  { zone: '2,3', sign: '⛺ Mirante', plan: [
    'pomar acampamento cafezal',
    'estufa2 praca estufa',
  ] },
  { zone: '2,4', sign: '🌺 Jardim', plan: [
    'estufa pomar2 estufa',
    'casa praca casa',
  ] },
  { zone: '2,5', sign: '🐚 Enseada', gaps: ['espreguicadeira', 'fogueirap'], plan: [
    'coqueiros chale2 coqueiros',
    'guardasois quiosque coqueiros',
  ] },

  // The way of the boats to the island.
  { zone: '-1,4', sign: '🏮 Canal', gaps: ['lanterna', 'boia'], plan: ['. . .', 'casaflut . ostras'] },
  { zone: '-2,4', sign: '🛟 Canal', gaps: ['boia'], plan: ['. . .', '. . .'] },
  { zone: '-3,4', sign: '🛟 Canal', gaps: ['boia'], plan: ['. . .', '. . .'] },
  { zone: '-3,5', sign: '🏮 Canal', gaps: ['lanterna'], plan: ['. . .', '. . .'] },
  { zone: '-3,6', sign: '🏝️ Ilha', plan: ['coqueiros chale coqueiros', 'guardasois quiosque coqueiros'] },
];
