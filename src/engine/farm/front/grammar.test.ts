/*
 * Gathers the names of buildings, helpers and zones, lets agree inflect "fica pronto" for each,
 * and groups their first words by the result. Each group must equal its handwritten list exactly.
 * A new noun therefore fails the test until someone has put it under the right form, and so does a
 * listed noun that no name begins with any longer.
 */
import { expect, test } from 'vitest';
import { buildingCatalog } from '../core/catalog/buildings';
import { helperName } from '../core/crew/helpers';
import { makeZone } from '../world/terrain/zoneRules';
import { agree } from './grammar';

/** Everything on the farm that has a name, by its first word. A new one has to say here what it is. */
const words: Readonly<Record<string, string>> = {
  'fica pronto': `
    Acampamento Algodão Aquário Arroz Aspersor Bar Barco Barômetro Beto Bosque Brejo Café Caio Caminhão Campo Canhão Canteiro
    Celeiro Chalé Chiqueiro Coletor Edu Elefante Espantalho Estacionamento Farol Fidalim Food Galinheiro Galpão Gerador Haras
    Hipopótamo Hotel Hugo Léo Mar Mato Mercadinho Milho Minigolfe Moinho Morro Nico Painel Pasto Pedro Peixe Píer Pomar Ponto
    Poço Prado Quartel Quiosque Restaurante Rinoceronte Rochedo Serviço Sobrado Sushi Tanque Trenzinho Trigal Urso Vale
    Viveiro`,
  'fica pronta': `
    Alface Ana Armadilha Barraca Barricada Boate Boia Bomba Caixa Cana Carreta Casa Churrasqueira Clareira Cafeteria
    Colheitadeira Colina Confeitaria Costura Criação Doceria Duda Enfermaria Escola Espreguiçadeira Esteira Estufa Fiação
    Floricultura Fogueira Fê Gabi Gaiola Garagem Geleira Iara Ilha Kika Lanterna Lavanda Loja Mari Marina Mina Muralha Olaria
    Olga Outra Padaria Patrulha Pedreira Peixaria Pipoqueira Piscina Pizzaria Pousada Praia Praça Queijaria Rede Serraria
    Soja Sorveteria Tecelagem Torre Trilha Usina Vinícola Área`,
  'ficam prontos': `
    Avestruzes Banheiros Bois Burros Búfalos Camelos Cangurus Carneiros Castores Cavalos Cisnes Coalas Coelhos Coqueiros
    Crocodilos Diabos Flamingos Girassóis Gorilas Guarda Lêmures Martins Molhos Morangos Ornitorrincos Pandas Papagaios Patos
    Pavões Perus Pinguins Quokkas Sucos Tatus Tigres Tomates Travesseiros Tucanos Vombates`,
  'ficam prontas': `
    Abóboras Alpacas Antas Batatas Cabras Cenouras Chitas Codornas Colmeias Corujas Doninhas Emas Focas Geleias Girafas
    Kookaburras Lontras Melancias Morsas Outras Ovelhas Pimentas Preguiças Raposas Renas Tartarugas Terras Tortas Uvas
    Zebras`,
};

// If a noun turns up under the wrong form, its ending misleads the rule and it belongs among the
// exceptions of agree. "Haras" ends like a feminine plural and would give "ficam prontas" without
// its entry there.
test('what is said of a building, a piece of land or a helper agrees with the name', () => {
  const names = new Set([
    ...Object.values(buildingCatalog).map(({ name }) => name),
    ...Array.from({ length: 16 }, (_, i) => helperName(i)),
  ]);
  // Zone names come from their position, so 81 by 33 places are tried to meet the nouns in use. A
  // wider range could bring up more words.
  for (let i = -40; i <= 40; i++) for (let j = -12; j <= 20; j++) names.add(makeZone(i, j, 3, -4).name);
  const found = new Map<string, Set<string>>();
  for (const name of names) {
    const said = agree('fica pronto', name);
    // Takes the first run of letters, as agree does, so an icon before the name is skipped; the
    // set keeps a noun once however many names share it.
    found.set(said, (found.get(said) ?? new Set()).add(/\p{L}+/u.exec(name)?.[0] ?? name));
  }
  const sorted = (list: Iterable<string>) => [...list].sort();
  for (const [said, nouns] of Object.entries(words)) {
    // A form that no name produced counts as an empty list and fails as a plain difference, with
    // the form as the message.
    expect(sorted(found.get(said) ?? []), said).toEqual(sorted(nouns.trim().split(/\s+/)));
  }
});
