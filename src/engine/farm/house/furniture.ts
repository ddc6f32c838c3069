// What the house can be furnished with, in the order of the catalog: the tabs of furniture, food and walls.

/** Furniture, food, and pieces of walls. */
export type FurnitureTab = 'fu' | 'fd' | 'wl';

export interface FurniturePiece {
  readonly model: string;
  readonly name: string;
  readonly price: number;
  /** Its longest side. */
  readonly size: number;
  readonly pack: 'fu' | 'fd';
  /** How high above the floor it hangs. */
  readonly height: number;
  readonly tab: FurnitureTab;
}

type Row = readonly [model: string, name: string, price: number, size: number, height?: number];

// biome-ignore format: one piece a line
const rooms: readonly Row[] = [
  ['bedDouble',             'Cama de casal',         600, 1.7],
  ['bedSingle',             'Cama',                  350, 1.3],
  ['loungeSofa',            'Sofá',                  500, 1.5],
  ['loungeChair',           'Poltrona',              250, 0.8],
  ['tableRound',            'Mesa redonda',          200, 0.9],
  ['chair',                 'Cadeira',                80, 0.5],
  ['kitchenFridge',         'Geladeira',             450, 0.9],
  ['kitchenStove',          'Fogão',                 400, 0.8],
  ['kitchenSink',           'Pia',                   300, 0.8],
  ['kitchenCabinet',        'Armário',               220, 0.8],
  ['bookcaseOpen',          'Estante',               260, 1],
  ['televisionModern',      'TV',                    500, 0.9],
  ['cabinetTelevision',     'Rack da TV',            200, 1],
  ['lampRoundFloor',        'Abajur',                120, 0.9],
  ['pottedPlant',           'Vaso com planta',        90, 0.6],
  ['plantSmall1',           'Plantinha',              40, 0.35],
  ['rugRound',              'Tapete redondo',        150, 1.4],
  ['rugRectangle',          'Tapete',                150, 1.6],
  ['desk',                  'Escrivaninha',          280, 1],
  ['chairDesk',             'Cadeira de escritório', 120, 0.6],
  ['bathtub',               'Banheira',              650, 1.4],
  ['toilet',                'Vaso sanitário',        250, 0.6],
  ['coatRack',              'Cabideiro',              90, 0.8],
  ['radio',                 'Rádio',                 110, 0.4],
  ['bear',                  'Ursinho de pelúcia',     60, 0.4],
  ['sideTable',             'Mesinha',               100, 0.6],
  ['bathroomSink',          'Pia do banheiro',       220, 0.7],
  ['bathroomMirror',        'Espelho',               120, 0.6],
  ['shower',                'Chuveiro',              500, 1],
  ['bedBunk',               'Beliche',               550, 1.4],
  ['bookcaseClosedWide',    'Armário grande',        380, 1.2],
  ['books',                 'Livros',                 40, 0.35],
  ['cabinetBedDrawerTable', 'Criado-mudo',           110, 0.5],
  ['chairRounded',          'Cadeira redonda',       120, 0.6],
  ['chairModernCushion',    'Cadeira moderna',       160, 0.6],
  ['computerScreen',        'Computador',            400, 0.5],
  ['laptop',                'Notebook',              450, 0.4],
  ['kitchenBar',            'Balcão',                260, 1],
  ['kitchenCoffeeMachine',  'Cafeteira',             150, 0.35],
  ['kitchenMicrowave',      'Micro-ondas',           220, 0.45],
  ['kitchenBlender',        'Liquidificador',         90, 0.3],
  ['toaster',               'Torradeira',             70, 0.3],
  ['lampSquareFloor',       'Luminária',             140, 0.9],
  ['lampRoundTable',        'Abajur de mesa',         80, 0.4],
  ['loungeSofaCorner',      'Sofá de canto',         700, 1.6],
  ['loungeDesignSofa',      'Sofá chique',           900, 1.5],
  ['loungeSofaOttoman',     'Pufe',                  120, 0.6],
  ['pillow',                'Almofada',               30, 0.35],
  ['plantSmall2',           'Suculenta',              45, 0.3],
  ['plantSmall3',           'Cacto',                  45, 0.3],
  ['rugSquare',             'Tapete quadrado',       160, 1.5],
  ['rugDoormat',            'Capacho',                40, 0.7],
  ['speaker',               'Caixa de som',          200, 0.6],
  ['tableCoffee',           'Mesa de centro',        180, 1],
  ['tableCoffeeGlass',      'Mesa de vidro',         240, 1],
  ['televisionVintage',     'TV antiga',             260, 0.7],
  ['washer',                'Máquina de lavar',      480, 0.8],
  ['dryer',                 'Secadora',              420, 0.8],
  ['trashcan',              'Lixeira',                40, 0.4],
  ['sideTableDrawers',      'Cômoda',                200, 0.7],
  ['stoolBar',              'Banqueta',               70, 0.5],
  ['kitchenFridgeLarge',    'Geladeira grande',      700, 1.1],
  ['cardboardBoxOpen',      'Caixa de mudança',       20, 0.5],
];

// biome-ignore format: one piece a line
const foodItems: readonly Row[] = [
  ['cakeBirthday', 'Bolo',            120, 0.45],
  ['pizza',        'Pizza',            90, 0.45],
  ['bread',        'Pão',              40, 0.3],
  ['pie',          'Torta',            80, 0.4],
  ['cheese',       'Queijo',           50, 0.3],
  ['honey',        'Pote de mel',      60, 0.25],
  ['mug',          'Caneca',           30, 0.2],
  ['soda',         'Refrigerante',     30, 0.25],
  ['carton',       'Caixa de leite',   30, 0.25],
  ['iceCreamCone', 'Sorvete',          40, 0.25],
  ['sushiSalmon',  'Sushi',            70, 0.25],
  ['skewer',       'Espetinho',        40, 0.3],
  ['apple',        'Maçã',             20, 0.18],
  ['orange',       'Laranja',          20, 0.18],
  ['pear',         'Pera',             20, 0.18],
  ['lemon',        'Limão',            20, 0.16],
  ['cherries',     'Cerejas',          25, 0.2],
  ['grapes',       'Uvas',             30, 0.25],
  ['strawberry',   'Morango',          20, 0.16],
  ['watermelon',   'Melancia',         60, 0.45],
  ['pumpkin',      'Abóbora',          50, 0.4],
  ['corn',         'Milho',            20, 0.3],
  ['carrot',       'Cenoura',          20, 0.25],
  ['cabbage',      'Repolho',          25, 0.3],
  ['tomato',       'Tomate',           20, 0.18],
  ['fish',         'Peixe',            40, 0.35],
  ['egg',          'Ovo',              15, 0.14],
  ['bacon',        'Bacon',            30, 0.3],
  ['lollypop',     'Pirulito',         20, 0.25],
  ['bag',          'Saco de farinha',  40, 0.35],
];

// biome-ignore format: one piece a line
const wallPieces: readonly Row[] = [
  ['wall',            'Parede',               60, 1.7],
  ['wallWindow',      'Parede com janela',   120, 1.7],
  ['wallWindowSlide', 'Janela grande',       160, 1.7],
  ['wallDoorway',     'Parede com passagem',  90, 1.7],
  ['wallDoorwayWide', 'Passagem larga',      110, 1.7],
  ['wallHalf',        'Meia parede',          40, 1.7],
  ['wallCorner',      'Canto de parede',      50, 1.7],
  ['doorway',         'Porta',               150, 1.7],
  ['doorwayFront',    'Porta da frente',     200, 1.7],
  ['paneling',        'Lambri',               30, 1],
  ['stairs',          'Escada',              300, 1.6],
  ['stairsOpen',      'Escada vazada',       300, 1.6],
];

// biome-ignore format: one piece a line
const moreRooms: readonly Row[] = [
  ['table',                     'Mesa',                    180, 1.1],
  ['tableCloth',                'Mesa com toalha',         230, 1.1],
  ['tableGlass',                'Mesa de vidro alta',      260, 1.1],
  ['tableCross',                'Mesa rústica',            220, 1.2],
  ['tableCrossCloth',           'Mesa rústica com toalha', 260, 1.2],
  ['bench',                     'Banco',                   120, 1],
  ['benchCushion',              'Banco estofado',          170, 1],
  ['chairCushion',              'Cadeira estofada',        110, 0.5],
  ['loungeSofaLong',            'Sofá comprido',           700, 1.9],
  ['loungeChairRelax',          'Poltrona reclinável',     380, 0.9],
  ['loungeDesignChair',         'Poltrona chique',         420, 0.8],
  ['loungeDesignSofaCorner',    'Sofá chique de canto',    900, 1.7],
  ['bookcaseClosed',            'Estante fechada',         260, 0.9],
  ['bookcaseOpenLow',           'Estante baixa',           160, 0.8],
  ['cabinetBed',                'Cabeceira',               140, 0.6],
  ['cabinetTelevisionDoors',    'Rack com portas',         260, 1.2],
  ['bathroomCabinet',           'Armário do banheiro',     200, 0.7],
  ['showerRound',               'Box redondo',             500, 1.1],
  ['toiletSquare',              'Vaso quadrado',           260, 0.7],
  ['kitchenCabinetDrawer',      'Gaveteiro de cozinha',    230, 0.8],
  ['kitchenCabinetUpper',       'Armário alto',            200, 0.8, 1.05],
  ['kitchenCabinetUpperDouble', 'Armário alto duplo',      280, 1.1, 1.05],
  ['kitchenFridgeSmall',        'Frigobar',                260, 0.5],
  ['kitchenFridgeBuiltIn',      'Geladeira embutida',      520, 0.95],
  ['kitchenStoveElectric',      'Fogão elétrico',          450, 0.8],
  ['hoodModern',                'Coifa',                   240, 0.8, 1.15],
  ['lampWall',                  'Luminária de parede',      90, 0.35, 1.1],
  ['lampSquareCeiling',         'Luminária de teto',       120, 0.5, 1.8],
  ['ceilingFan',                'Ventilador de teto',      220, 0.9, 1.75],
  ['lampSquareTable',           'Abajur quadrado',          70, 0.35],
  ['coatRackStanding',          'Cabideiro alto',           90, 0.9],
  ['pillowBlue',                'Almofada azul',            30, 0.3],
  ['pillowLong',                'Almofada comprida',        40, 0.45],
  ['rugRounded',                'Tapete arredondado',      120, 1.3],
  ['speakerSmall',              'Caixinha de som',          60, 0.25],
  ['televisionAntenna',         'TV com antena',           260, 0.7],
  ['washerDryerStacked',        'Lava e seca',             650, 0.95],
  ['cardboardBoxClosed',        'Caixa fechada',            20, 0.5],
];

export const furniture: readonly FurniturePiece[] = [
  ...rooms.map(readRow('fu')),
  ...foodItems.map(readRow('fd')),
  ...wallPieces.map(readRow('wl')),
  ...moreRooms.map(readRow('fu')),
];

const byModel = new Map(furniture.map(piece => [piece.model, piece]));

/** Small things that belong on a table, a shelf or a bed, as all food does. */
const smallThings: ReadonlySet<string> = new Set([
  ...['bear', 'books', 'computerScreen', 'laptop', 'radio', 'speakerSmall', 'televisionAntenna', 'televisionModern'],
  ...['televisionVintage', 'lampRoundTable', 'lampSquareTable', 'plantSmall1', 'plantSmall2', 'plantSmall3'],
  ...['kitchenBlender', 'kitchenCoffeeMachine', 'kitchenMicrowave', 'toaster', 'pillow', 'pillowBlue', 'pillowLong'],
]);

/** The piece of that model; nothing when the catalog lacks it. */
export function furnitureOf(model: string): FurniturePiece | undefined {
  return byModel.get(model);
}

function isFoodItem(model: string): boolean {
  return byModel.get(model)?.pack === 'fd';
}

/** Whether it is put down on whatever stands below it. */
export function standsOnTables(model: string): boolean {
  return isFoodItem(model) || smallThings.has(model);
}

function readRow(tab: FurnitureTab): (row: Row) => FurniturePiece {
  const pack = tab === 'fd' ? 'fd' : 'fu';
  return ([model, name, price, size, height = 0]) => ({ model, name, price, size, pack, height, tab });
}
