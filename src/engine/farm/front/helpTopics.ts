// What the how-to panels say. The paragraphs hold markup.

export interface HelpTopic {
  /**
   * Goes into the panel through textContent in openHowTo, so a tag written here would show as
   * plain characters; emoji are fine, as they are text.
   */
  readonly title: string;
  /**
   * Each entry becomes one paragraph of the panel, in this order, by way of innerHTML. That is why
   * bold tags work here, and also why a literal less-than sign or ampersand has to be escaped.
   */
  readonly paragraphs: readonly string[];
}

/**
 * The key decides who reads a topic. topicOf in howTo.ts takes the building's own key first, so
 * bomba has its own text; then zoo serves buildings of that category, and energia those with
 * power. Buildings that share a topic explain it once between them, because farmState.seenHow
 * remembers the topic's key and not the building's. Renaming a key therefore opens the panel again
 * on farms that have read it. The undefined in the type makes callers handle a key without a
 * topic. Figures such as 25% or raio 6 are plain words: a changed rule needs its sentence changed
 * too.
 */
export const helpTopics: Readonly<Record<string, HelpTopic | undefined>> = {
  limpeza: {
    title: '🧹 Para que serve a limpeza',
    paragraphs: [
      'Os visitantes largam embalagens e copos no chão depois de comer, e aparece sujeira em <b>qualquer lugar</b> da fazenda, mesmo longe das atrações.',
      'O funcionário do Serviço de limpeza já vem junto, mora numa das suas casas (usa 1 vaga) e recolhe tudo sozinho.',
      '♻️ Todo lixo recolhido é reciclado: rende moedas e, a cada 5, 1 de madeira ou pedra. O <b>Caminhão de lixo</b> (em Máquinas) ajuda a recolher bem mais rápido.',
      'Com o chão sujo os visitantes gastam até 25% menos. Você também limpa ao passar por cima.',
    ],
  },
  barometro: {
    title: '🌡️ Como funciona a chuva',
    paragraphs: [
      'O Barômetro mede temperatura e umidade e capta a chuva. Sem ele a chuva não chega à sua fazenda.',
      'Quando chove, as plantações se molham sozinhas e a água sobe devagar.',
      'Construa <b>Coletores de chuva</b> 🛢️ para guardar mais água e encher bem mais rápido.',
      'Ele avisa 1 minuto antes de começar.',
    ],
  },
  muralha: {
    title: '🧱 Paredes na divisa',
    paragraphs: [
      'Os <b>🧱+</b> na beira da sua terra (divisa com as áreas que ainda não são suas) são marcações de parede: cerca reforçada, muro de pedra ou muralha.',
      'Zumbi que tenta passar para e bate na parede até quebrar. Quanto mais forte, mais ele demora. Dá para fazer uma parte ou o lado todo de uma vez.',
      'Comprou a área do lado? A parede daquele lado volta como dinheiro e a nova divisa fica livre para cercar. Parte quebrada aparece com 🔧 para consertar pela metade do preço.',
    ],
  },
  esteira: {
    title: '🛤️ Como funciona a esteira',
    paragraphs: [
      'A esteira é pequena: toque no <b>+</b> no vão <b>entre</b> um prédio que produz (Nv2 ou mais, ex.: galinheiro, pomar, coelhos) e a fábrica Nv2+ vizinha que usa aquele produto. Sem fábrica do lado, ela leva para a feira 💰 (se estiver perto).',
      'Ela precisa de <b>⚡1 de energia</b>: construa um Painel solar ☀️ (+2) ou um Gerador ⚡ (+6) em qualquer lugar.',
      'A trilha aparece sozinha no chão, desviando das construções, e a placa em cima mostra <b>produto ➜ destino</b>. Sem ligação certa ela mostra ⚠️ e não faz nada.',
      'Junte 3 iguais para evoluir os prédios para Nv2.',
    ],
  },
  energia: {
    title: '⚡ Energia',
    paragraphs: [
      'Painel solar ☀️ dá +2 e Gerador ⚡ dá +6 (Nv2/Nv3 dão bem mais).',
      'Bomba 🚰, Aspersor 💦 e Esteira 🛤️ gastam ⚡1 cada. Sem energia elas param e mostram “⚡ sem energia”.',
      'Energia sobrando acelera as fábricas em até 50%. Veja ⚡ usada/total na barra de cima.',
    ],
  },
  bomba: {
    title: "🚰 Bomba d'água",
    paragraphs: ['Gasta ⚡1. Perto do rio enche 💧 bem rápido; longe dele, devagar.', 'Também guarda +20 de água.'],
  },
  aspersor: {
    title: '💦 Aspersor',
    paragraphs: [
      'É pequeno: toque no <b>+</b> entre as plantações. Rega os quadrados dos dois lados (no centro de 4 quadrados, rega os 4). Dois aspersores nas bordas cobrem tudo.',
      'Gasta ⚡1 e 💧1 por canteiro.',
      'Junto com uma Bomba 🚰 a plantação quase cuida de si.',
    ],
  },
  armadilha: {
    title: '🪤 Armadilha',
    paragraphs: [
      'Pega raposa 🦊, guaxinim 🦝, corvo 🐦 e javali 🐗 que chegarem perto (raio 6) e solta longe da fazenda, com recompensa.',
      'Cervos e lebres só passeiam. Se preferir natureza à vontade, desligue os bichos selvagens em ⚙️ Configurações.',
    ],
  },
  zoo: {
    title: '🦒 Animais exóticos',
    paragraphs: [
      'Não produzem nada, mas atraem <b>visitantes</b> que olham, comentam e pagam 🪙.',
      'Quanto mais tipos diferentes, mais visitantes e mais cada um paga. Evoluir o recinto (junte 3) aumenta o preço.',
    ],
  },
};
