// What an editor tells about each component: what it does, its keys and what it goes well with.

export const componentHelp: Readonly<Record<string, string>> = {
  platformer:
    'Anda e pula num plano 2D do mundo de blocos: A/D ou setas para andar, Espaço para pular. Segurar o pulo sobe mais; ainda dá para pular logo depois de sair da beirada, e um pulo apertado cedo demais sai ao tocar o chão. Combine com a câmera lateral; com "Girar o mundo", Q/E giram a fase e abrem novos caminhos.',
  swim: 'Nado livre em 3D, relativo à câmera: WASD para nadar, Espaço ou R para subir, C ou Ctrl para descer, Shift para a arrancada. Bate nos blocos. Combine com a câmera de 3ª pessoa.',
  grid: 'Anda de casa em casa, relativo à câmera (WASD ou setas). Sobe degraus até o limite e cai das beiradas; uma queda grande machuca. Combine com a câmera isométrica.',
  isoFree:
    'Anda livremente em qualquer direção e pula (WASD ou setas, Espaço), com o mesmo toque da plataforma 2D: tolerância na beirada, pulo lembrado, altura variável e pulos no ar. Feito para a câmera isométrica.',
  combat:
    'Golpe corpo a corpo à frente do personagem (J ou X) e giro em volta dele (K ou Z), com recarga própria. Cair em cima de um inimigo também machuca. Os itens de regra "forca" (mais dano) e "vida" (mais corações) deixam o jogador mais forte.',
  pointer:
    'Sem personagem andando: o jogador é uma ferramenta que segue o mouse ou o dedo sobre os blocos e trabalha enquanto o botão está apertado. A câmera fica no ponto inicial; na isométrica, Q/E a giram. Combine com "Limpeza (ferramentas)".',
  cameraSide:
    'Câmera de lado, sem perspectiva, no visual de pixel. Com "Girar o mundo", Q/E a viram 90 graus. Combine com a plataforma 2D.',
  cameraFollow:
    'Câmera em perspectiva atrás do jogador. Arrastar com o botão direito (ou Q/E) gira em volta dele; arrastar para cima e para baixo inclina até os limites abaixo. Combine com o nado 3D ou com a ferramenta no mouse.',
  cameraIso:
    'Câmera do alto, na diagonal. Q/E a giram 90 graus quando permitido. Um pouco de perspectiva dá profundidade sem mudar o zoom. Combine com a grade tática ou com o isométrico livre.',
  avatar:
    'A aparência do jogador; o movimento vem do controle escolhido. Pode ser uma imagem, uma folha animada, a heroína da engine, um peixe 3D ou a heroína tática. Nos dois primeiros casos, a chave diz qual.',
  health:
    'Corações na tela: cada dano tira um, sem nenhum é fim de jogo, e cair do mundo tira um e leva de volta ao checkpoint. Depois de um golpe o jogador fica invencível por um tempo. Sem este componente há um só coração, que não aparece.',
  fezRotation:
    'Q/E giram o mundo 90 graus. Com a plataforma 2D a profundidade some: blocos distantes se encontram na tela e novos caminhos aparecem.',
  colorPowers:
    'Cristais liberam até quatro poderes de cor, ligados e desligados com 1 a 4. Com uma cor ligada, os blocos dela ficam sólidos e os portões dela se abrem. Os cristais exigidos pelo portal ficam nas configurações da fase.',
  atmosphere:
    'Dá clima à fase: névoa baixa que se abre em volta do jogador, bruma ao longe, poeira no ar, vinheta, granulado, desfoque, brilho, cores, linhas de TV, faixas de cinema, contorno nos personagens e até uma lagoa embaixo das ilhas. Escolha um estilo pronto ou "Personalizado" para usar os campos abaixo. Uma região da fase pode ter a sua própria atmosfera.',
  timer:
    'Contagem regressiva na tela: ao zerar, é fim de jogo. Luzes e coletáveis podem dar mais tempo, e luzes pegas em seguida valem mais.',
  score:
    'Contador de pontos na tela. Com uma meta, a fase termina quando os pontos chegam a ela. Combine com coletáveis e com a limpeza.',
  spells:
    'Barra de mana e duas magias: míssil para a frente (J ou X) e explosão de fogo em volta (K ou Z). Funciona com qualquer controle.',
  environment:
    'Fundo, neblina, luz e partículas no ar da fase. O fundo é o das ilhas, uma cor sólida ou uma que muda no horizonte; a neblina pode ser linear ou exponencial; as cores de luz abaixo só valem com "Cores de luz próprias" ligado.',
  scene3d:
    'Cenário low-poly fora da grade de blocos: chão gerado, pedras, pilares, corais ou um mapa modelado, com colisão própria. Os dados ficam no campo scene3d da fase. Funciona junto com os blocos.',
  postfx:
    'O visual realista: brilho, balanço de branco, vinheta, distorção de lente, exposição e tons de cinema. Com "Pixelado", a cena é desenhada em baixa resolução, com poucas cores e pontilhado.',
  flock:
    'Cardume de peixes (ou de qualquer modelo 3D) que nada junto e desvia do jogador e do cenário. Os centros vêm do cenário 3D; sem ele, há um cardume perto do início.',
  bubbles: 'Colunas de bolhas que sobem. Os emissores vêm do cenário 3D; sem ele, são espalhados em volta do início.',
  glow: 'Luzes de verdade, que iluminam o cenário, colocadas nas luzes coletáveis e nas iscas mais próximas da câmera.',
  tutorial:
    'Ensina passo a passo: cada texto avança quando o jogador faz o que ele pede, e ninguém perde aqui. Use numa fase fora da campanha: o primeiro "Jogar" começa por ela, e o botão de tutorial dos menus a reabre. Nos textos, {move}, {updown}, {dash}, {jump} e {cast} viram os controles do aparelho em uso.',
  minimap:
    'Mapa visto de cima num canto da tela, que gira com o jogador: mostra o cenário, as luzes em azul e os monstros em vermelho.',
  zones:
    'Três zonas de profundidade, separadas por duas alturas. Quanto mais fundo, mais escuro, mais monstros e mais vale cada luz. Combine com o nado 3D e com "Aparecer com o tempo".',
  spawner:
    'Luzes coletáveis (e às vezes peixes-lanterna) aparecem sozinhas perto do jogador e somem depois de um tempo, cada vez mais rápido e com mais perigo. Combine com "Contra o relógio".',
  cleaning:
    'Blocos de sujeira, achados pelo grupo, somem enquanto o jogador segura a ferramenta certa sobre eles. São até oito ferramentas, cada uma para um ou mais grupos, trocadas com 1 a 8, com a roda do mouse ou na barra da tela. A ferramenta que preenche restaura o que outra limpou e também conta para a meta; a que machuca tira vida se tocar num bloco sensível; chegar à meta termina a fase. Clicar num grupo dispara o evento de regra dele, e as regras leem a porcentagem em $limpeza. Combine com "Ferramenta no mouse".',
  roundBlocks: 'Desenha os blocos com cantos arredondados. É só visual: a colisão continua cúbica.',
  thinBlocks:
    'Blocos com as imagens escolhidas viram uma camada fina grudada num bloco vizinho (de preferência num dos que você indicar), em vez de um cubo inteiro. É só visual: a célula continua ocupada. Bom para sujeira e adesivos.',
  chess:
    'Xadrez em 2.5D para dois ou contra a máquina (fácil, médio ou difícil), com relógio opcional e ranking; no mesmo tabuleiro há também damas, ludo, desafios de mate, a jornada e a página de jogos. O tabuleiro são os blocos da fase: diga onde fica a casa a1 e a altura do tampo. Combine com a câmera isométrica, que gira livremente.',
  rpg: 'RPG de ação em 2.5D: herói com classe, habilidades, monstros por região, itens, lojas, missões e história. O mapa são os blocos (chão em y 0, paredes em y 1). Objetos: npc (a tag é o id do NPC), checkpoint (ponto de viagem com o nome da tag), deco com a tag fogueira (centro do acampamento) ou bau (baú). Os dados ficam em design/rpg.json, e as folhas são de 40×40. No modo treino nada é salvo. Combine com a câmera isométrica.',
  comic:
    'Transforma um quadrinho em jogo: leitura por página ou por quadro, balões que aparecem um a um com texto traduzível, minijogos no fim dos capítulos, escolha de final, álbum e estrelas. Páginas e balões vêm de design/book.json; capítulos, minijogos e textos, de design/comic.json.',
  match3:
    'Junte três bichos iguais; cada fase da campanha com este componente é um tabuleiro. No desenho, cada letra é uma casa e / separa as linhas: . normal, _ buraco, m ou M lama de uma ou duas camadas, i ou I gelo, c ou C caixa, k lama com gelo, q onde um queijo começa. Sem desenho, o tabuleiro é cheio. São até três objetivos: cumpri-los vale uma estrela, e os pontos dão a segunda e a terceira. A ordem das imagens numera os bichos.',
  bubbleshooter:
    'Atirador de bolhas em pixel com fases sem fim: o canhão lança o macaco dentro de uma bolha colorida, três ou mais da mesma cor estouram e o que fica solto cai. Ratinhos presos, pedras, gelo e queijos-bomba são os desafios. Basta uma fase com ele: o mapa inteiro está aqui, e a fase de cada número é igual para todos.',
  farm: 'O construtor de fazenda: o jogo inteiro roda neste componente, então basta uma fase com ele. Escolha com quantas moedas começa uma fazenda nova e, para testar, acelere o tempo.',
  pirate:
    'Navio que sempre avança: arraste (ou use A/D) para desviar, os canhões atiram sozinhos. Barcos, pedras e destroços vêm pela frente; moedas voam para o contador e garrafas dão poderes. De tempos em tempos vem um chefe, que volta mais forte. Depois de afundar, dá para continuar uma vez vendo um anúncio; a loja vende melhorias entre as partidas. No modo sobrevivência, aguente em mar aberto até o tempo acabar. Basta uma fase com ele.',
  lajes:
    'Batalha medieval de dominó contra chefes: cada laje tem dois brasões, e a estrada dos roedores vai do acampamento ao portão do castelo casando o brasão da ponta aberta, enquanto o chefe constrói a dele. Cada laje posta é um ataque; entulho trava a ponta inimiga, laje dupla abre cruzamento, aríete e portão são os golpes fortes. O mapa não tem fim: há oito chefes com poderes, um ferreiro com lajes especiais e um duelo na ponte. Basta uma fase com ele, e o cerco de cada número é igual para todos.',
  bible:
    'Aplicativo de leitura que abre direto no feed de versículos, um por tela, sem os menus da engine. Tem leitura completa com marca por capítulo, tópicos salvos com notas e destaques, planos com dias seguidos e ranking semanal. Um banner fica embaixo; o anúncio de tela cheia vem a cada tantos capítulos ou cartões. Basta uma fase com ele.',
  animalcalc:
    'Contas para crianças: os números viram grupos de bichinhos para contar, somar, subtrair, multiplicar e dividir, em rodadas que valem três estrelas; há também o junta-contas (unir duas bolhas que dão o número pedido) e uma calculadora livre. O nível de cada conta sobe com acertos e desce com erros, e a criança pode voltar aos mais fáceis. Abre direto, sem os menus da engine, para celular em pé. Basta uma fase com ele.',
  sports:
    'Esportes em 2.5D com os roedores: vôlei, pingue-pongue, futebol, tênis, basquete, badminton, hóquei, queimada, boliche ou a página com todos. A quadra é desenhada sobre os blocos, no centro e na altura escolhidos; o cenário é a própria fase. Há copa, partida rápida, dois jogadores e dupla com um amigo. Atletas e copas vêm de design/sports.json. Combine com a câmera isométrica.',
  plat3d:
    'Plataforma 3D com bonecos articulados: pulo variável, triplo e longo, pancada no chão e corrida; Q/E giram a câmera 45 graus. Objetos pela tag: moeda, queijo, caixa, caixa:5, caixa:vida, mola, bandeira (chegada), inimigo:<folha>:<alcance>:<x|z> e plataforma:<dx>,<dy>,<dz>:<segundos>. Checkpoint, coração e placa funcionam como sempre.',
  strike:
    'Tiro tático em equipes, com bots ou jogadores: fase de compra com as mesmas armas para todos, plantar e desarmar a bomba, lados trocados na metade; ou o modo mayhem, com renascimento. O chão é o topo dos blocos em y 0, e as paredes têm 3 blocos. Objetos pela tag: spawn:atk, spawn:def, zona:atk:x0,z0,x1,z1 e zona:def:… (nascer e comprar), site:A:x0,z0,x1,z1 e site:B:… (plantar), quebra:caixa, quebra:vidro e quebra:porta, com :altura opcional. Na 3ª pessoa o mouse fica preso à mira.',
  rescue:
    'Plataforma 2D de lado, no plano z = 0: tijolo e pedra são sólidos, a madeira se atravessa por baixo e solta quem aperta para baixo, espinhos e fogo machucam. Cada filhote tocado entra na fila atrás do herói; gato, crocodilo ou bolha que encosta na fila a quebra dali para trás. Leve a fila à toca: quanto mais de uma vez, mais pontos. Objetos pela tag: filhote (:bege, :cinza, :branco ou :caramelo), toca, gato (:folha), croco (:alcance; vê o herói à frente e cospe bolhas), item:xicara e item:vaso (pegar e jogar para atordoar) e fundo:<imagem>.',
  dentalEdu:
    'Numa fase com "Boca 3D": números e nomes dos dentes, a legenda dos quadrantes e uma barra para pôr um problema num dente e depois tratá-lo. A fase não tem meta e nunca termina sozinha.',
  mouth3d:
    'Uma boca 3D inteira em medidas reais (1 unidade = 1 cm): 28 dentes, gengiva, céu da boca, língua, úvula, bochechas, lábios e rosto; a mandíbula abre e fecha. A sujeira é pintada nos modelos e sai com as ferramentas de limpeza (grupos placa, tartaro, mancha, saburra, carie e comida). Combine com a câmera de 3ª pessoa sem pixel, apontada para o início.',
  hurt: 'Encostar neste objeto tira corações do jogador.',
  collect:
    'O objeto some ao ser tocado e dá pontos, tempo, mana, vida e itens de regra. Pode reaparecer depois de um tempo.',
  win: 'Encostar neste objeto termina a fase.',
  spin: 'O objeto gira sobre si mesmo e balança para cima e para baixo. Combine com "Coletável".',
  message: 'Mostra um texto enquanto o jogador encosta no objeto, como uma placa.',
};
