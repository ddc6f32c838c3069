// What stands over the world during play: labels, counters, the task, buttons and sheets.

export const hudMarkup = `
<div id="ui">
  <div id="labels">
    <div id="pantry"></div>
    <button id="penTag"></button>
    <button id="mvBtn" class="wbtn mini green">🔀 Mover</button>
  </div>

  <details id="side"><summary>Resumo</summary><div id="sideB"></div></details>

  <div id="edge">
    <button id="bSet" title="opções"><i class="ic ic-gear"></i></button>
    <nav id="topr">
      <button id="bTeam"><i class="ic ic-team"></i><span class="lbl">Equipe</span></button>
      <button id="bZoo"><i class="ic ic-paw"></i><span class="lbl">Bichos</span></button>
      <button id="bH"><i class="ic ic-swords"></i><span class="lbl">Hordas</span></button>
      <button id="ad"><i class="ic ic-tv"></i><span class="lbl">Ovo</span></button>
      <button id="bHome" title="casa desta fazenda"><i class="emo">🏠</i><span class="lbl">Casa</span></button>
      <button id="bGift" title="vizinhos e presentes"><i class="emo">🎁</i><span class="lbl">Vizinhos</span></button>
      <button id="bMap" title="mapa"><i class="emo">🗺️</i><span class="lbl">Mapa</span></button>
      <button id="bCity" title="cidade e dicas"><i class="emo">🏙️</i><span class="lbl">Cidade</span></button>
      <button id="bSave" title="voltar para a tela inicial"><i class="emo">🚪</i><span class="lbl">Início</span></button>
      <button id="bMore" title="mais botões"><i class="emo">•••</i><span class="lbl">Mais</span></button>
    </nav>
  </div>

  <div id="head">
    <div id="topbar">
      <div id="money" class="pill"><i class="ic ic-coin"></i><b id="moneyN">0</b></div>
      <button id="res" class="pill" title="materiais"><i class="ic ic-log"></i><b id="pWood">0</b><i class="emo">🪨</i><b id="pStone">0</b></button>
      <button id="pWaterP" class="pill" title="água"><i class="ic ic-drop"></i><b id="pWater">0</b></button>
      <button id="pPowP" class="pill" title="energia"><i class="ic ic-bolt"></i><b id="pPow">0</b></button>
      <div id="bag" class="pill"><i class="ic ic-bag"></i><b id="bagN">0/8</b></div>
      <section id="mats" class="wpanel">
        <h3>🎒 Materiais<button class="x" data-close="mats" title="fechar">✕</button></h3>
        <div id="matsList"></div>
      </section>
    </div>
    <div id="zchip"></div>
    <div id="task"></div>
    <div id="toast" role="status"></div>
  </div>

  <div id="visitBar"></div>
  <div id="mvBar"><span id="mvBarT"></span><button id="mvX" class="x" title="cancelar">✕</button></div>
  <div id="orderBar"><span id="orderBarT"></span><button id="orderX" class="x" title="cancelar">✕</button></div>

  <section id="team" class="sheet">
    <h3>👷 Equipe <small id="teamN"></small><button id="teamX" class="x" title="fechar">✕</button></h3>
    <div id="teamList" class="list"></div>
  </section>

  <section id="zoo" class="sheet">
    <h3>🐾 Seus bichos<button id="zooX" class="x" title="fechar">✕</button></h3>
    <p class="note">Junte 3 iguais para nascer um de nível acima: ele produz bem mais que cada um deles, e sobra lugar no cercado.</p>
    <div id="zooList" class="list"></div>
  </section>

  <section id="pick" class="sheet">
    <h3>🔨 O que construir aqui? <small id="pickHow"></small><button id="pickX" class="x" title="fechar">✕</button></h3>
    <div id="cats"></div>
    <div id="opts" class="list"></div>
  </section>

  <section id="veh" class="sheet">
    <h3>🅿️ Garagem · comprar veículo <small>pare na frente da garagem</small><button id="vehX" class="x" title="fechar">✕</button></h3>
    <div id="vopts" class="list"></div>
  </section>

  <section id="hask" class="sheet"></section>

  <button id="bDrive" class="wbtn green"></button>
  <button id="autoExit" class="wbtn green">🚜 Sair da máquina</button>

  <div id="joy"><i></i></div>
  <button id="jumpOut" class="wbtn green">🦘 Saltar desta área</button>
</div>`;
