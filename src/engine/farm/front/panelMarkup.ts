// The panels that open over everything, and the house ad.

const close = (id: string): string => `<button class="x" data-close="${id}" title="fechar">✕</button>`;

/**
 * Evaluated once when the module loads; `injectPage` puts it into the root element as the last
 * part of the markup and then hands the root to `translateFarmPage`. A `data-close` value has to
 * match the id of its own section to the letter, mixed endings included: `close('setp')` yields
 * `data-close="setp"`, and the one click listener on the root turns that into `togglePanel('setp',
 * false)`. `howYes` and `howNo` carry the attribute too, so a press closes `howp` whatever else it
 * does, whereas `askYes` and `askNo` lack it and that listener ignores them. The ids `mapWrap` and
 * `homeUI` also appear in `ownPresses`, which keeps presses there from reaching the window.
 */
export const panelMarkup = `
<section id="setp" class="wpanel">
  <h3>⚙️ Configurações${close('setp')}</h3>
  <div id="setAcc"></div>
  <label class="set choice">🌐 Idioma <select id="langSel"></select></label>
  <button id="bCtl" class="wbtn mini">🎮 Controles</button>
  <button id="bChar" class="wbtn mini">👤 Trocar personagem</button>
  <button id="bStuck" class="wbtn mini">🆘 Estou preso: voltar ao centro</button>
  <button class="wbtn mini pwaB">📲 Instalar o jogo</button>
  <label class="set choice">🖼 Gráfico
    <select id="sGfx">
      <option value="alta">Alta</option>
      <option value="media">Média</option>
      <option value="leve">Leve</option>
      <option value="pixel">Pixelado</option>
    </select>
  </label>
  <label class="set">🔊 Efeitos<input id="sSfx" type="checkbox"></label>
  <label class="set">🎵 Música<input id="sMus" type="checkbox"></label>
  <label class="set">🦊 Bichos selvagens<input id="sWild" type="checkbox"></label>
  <h4>🚶 Como andar</h4>
  <dl>
    <dt>📱 Celular</dt>
    <dd>arraste em qualquer lugar para andar (o joystick aparece onde você toca e some ao soltar) · toque para ir até um ponto · pinça para zoom</dd>
    <dt>🖥️ Computador</dt>
    <dd>clique para ir até um ponto · WASD ou setas para andar · roda do mouse = zoom</dd>
    <dt>🕹️ Controle</dt>
    <dd>é reconhecido sozinho: analógico anda, botões interagem</dd>
  </dl>
  <div class="buttons">
    <button id="bSnd" class="wbtn mini" title="som">🔊</button>
    <button id="bGfx" class="wbtn mini" title="gráfico">🖼</button>
    <button id="bReset" class="wbtn mini danger">↺ Recomeçar do zero</button>
  </div>
</section>

<section id="accP" class="wpanel">
  <h3>🔑 Sua conta${close('accP')}</h3>
  <p id="accWhy" class="note">Entre para guardar a fazenda na sua conta e jogar em qualquer aparelho.</p>
  <p id="accMsg" role="status"></p>
  <button id="accG" class="wbtn">G&nbsp; Entrar com Google</button>
  <p id="accOr">ou com e-mail</p>
  <form id="accForm" novalidate>
    <input id="accName" name="name" maxlength="30" autocomplete="nickname" placeholder="Seu nome (só para criar conta)">
    <input id="accMail" name="email" type="email" autocomplete="username" placeholder="E-mail">
    <input id="accPass" name="password" type="password" autocomplete="current-password" placeholder="Senha (6 ou mais)">
    <div class="buttons">
      <button id="accIn2" class="wbtn green">Entrar</button>
      <button id="accUp" type="button" class="wbtn">Criar conta</button>
    </div>
    <button id="accForgot" type="button">Esqueci a senha</button>
  </form>
</section>

<section id="keepP" class="wpanel">
  <h3>☁️ Sua fazenda na conta${close('keepP')}</h3>
  <div id="keepB"></div>
</section>

<section id="giftp" class="wpanel">
  <h3>🎁 Vizinhos${close('giftp')}</h3>
  <div id="nameBox"></div>
  <div id="wishBox"></div>
  <p class="note">Um presente por dia para cada amigo, com até 10 do que você coletou (você ganha 🪙50). Ou visite para ver
    como está a fazenda.</p>
  <div id="giftList"></div>
</section>

<section id="gsP" class="wpanel">
  <h3><span id="gsT"></span>${close('gsP')}</h3>
  <div id="gsB"></div>
</section>

<section id="ctlP" class="wpanel">
  <h3>🎮 Controles${close('ctlP')}</h3>
  <div id="ctlB"></div>
</section>

<section id="charP" class="wpanel">
  <h3>👤 Seu personagem${close('charP')}</h3>
  <p class="note">Ganhe novos personagens conforme a fazenda cresce. Dá para trocar quando quiser.</p>
  <div id="charB" class="buttons"></div>
</section>

<section id="minip" class="wpanel">
  <h3><span id="miniT"></span>${close('minip')}</h3>
  <div id="miniB" class="buttons"></div>
</section>

<section id="movep" class="wpanel">
  <h3><span id="mvT"></span>${close('movep')}</h3>
  <p id="mvP"></p>
  <div class="buttons">
    <button id="mvGo" class="wbtn green">🔀 Escolher lugar</button>
    <button class="wbtn" data-close="movep">Cancelar</button>
  </div>
</section>

<section id="mapP" class="wpanel">
  <h3>🗺️ Mapa${close('mapP')}</h3>
  <div class="mapBar">
    <button id="mapOut" class="wbtn mini" title="afastar">➖</button>
    <small>dê zoom para ver os ícones · toque num ponto para ver e ir</small>
    <button id="mapIn" class="wbtn mini" title="aproximar">➕</button>
  </div>
  <div id="mapWrap"><canvas id="mapC"></canvas></div>
  <div id="mapInfo"></div>
  <div id="mapKey"></div>
</section>

<section id="cityP" class="wpanel">
  <h3>🏙️ Cidade${close('cityP')}</h3>
  <div id="cityB"></div>
</section>

<section id="wallp" class="wpanel">
  <h3><span id="wallT"></span>${close('wallp')}</h3>
  <div id="wallB" class="buttons"></div>
</section>

<section id="hauntp" class="wpanel">
  <h3><span id="hauntT"></span>${close('hauntp')}</h3>
  <p id="hauntP"></p>
  <div class="buttons">
    <button class="wbtn" data-close="hauntp">👻 Deixar (atração à noite)</button>
    <button id="hauntClear" class="wbtn green"></button>
  </div>
</section>

<div id="homeUI">
  <div id="homeBar">
    <b id="homeT">🏠 Sua casa</b>
    <span class="pill"><i class="ic ic-coin"></i><span id="homeCoins"></span></span>
    <span id="homeHint">toque num móvel para comprar e depois no chão para pôr</span>
    <button id="homeExit" class="wbtn mini">⬅ Sair</button>
  </div>
  <div id="homeSel"></div>
  <div id="homeCat"></div>
</div>

<section id="howp" class="wpanel">
  <h3 id="howT"></h3>
  <div id="howB"></div>
  <p id="howC"></p>
  <div class="buttons">
    <button id="howYes" class="wbtn green" data-close="howp">👍 Entendi</button>
    <button id="howNo" class="wbtn" data-close="howp">↩ Voltar</button>
  </div>
</section>

<section id="saveP" class="wpanel">
  <h3>⚠️ Sua fazenda não está sendo salva</h3>
  <p>O navegador não deixou guardar o jogo: falta espaço ou o armazenamento está bloqueado. Por enquanto a fazenda só
    existe nesta página, por isso <b>não feche nem recarregue</b>.</p>
  <p>Pode continuar jogando! A gente tenta salvar de novo o tempo todo e avisa quando der certo. Liberar espaço no
    aparelho ajuda.</p>
  <button class="wbtn green" data-close="saveP">👍 Entendi</button>
</section>

<section id="askP" class="wpanel">
  <p id="askT"></p>
  <div class="buttons">
    <button id="askYes" class="wbtn green">Sim</button>
    <button id="askNo" class="wbtn">Cancelar</button>
  </div>
</section>
<div id="askBack"></div>

<div id="adov">
  <div class="card">
    <p>🎮 Conheça também, feito por nós</p>
    <img id="adImg" alt="">
    <h3 id="adName"></h3>
    <p id="adPitch"></p>
    <a id="adGo" class="wbtn green" target="_blank" rel="noopener noreferrer">Ver agora</a>
    <p id="adcount"></p>
  </div>
</div>`;
