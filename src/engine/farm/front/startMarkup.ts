// What stands on the page before play: the line while all loads, and the start screen.

export const startMarkup = `
<div id="loading">Carregando a fazenda…</div>

<div id="start">
  <h1 class="logo"><span>Lunavi's</span> <b>Farm</b></h1>
  <nav class="menu">
    <button id="sPlay" class="wbtn green"><i class="ic ic-play"></i><span id="sPlayT">Jogar</span></button>
    <button id="sFarmsBtn" class="wbtn" style="display: none">🏡 Fazendas</button>
    <button id="sSetBtn" class="wbtn"><i class="ic ic-gear"></i>Opções</button>
    <button id="sNew" class="wbtn mini"><i class="ic ic-seed"></i>Novo jogo</button>
    <div id="sAcc"></div>
    <button id="sRobos" class="wbtn mini" style="display: none">🤖 Visitar a Fazenda dos Robôs</button>
    <button class="wbtn mini pwaB">📲 Instalar o jogo</button>
    <p>Plante, colha e seja feliz!</p>
  </nav>

  <section id="sFarmsP" class="wpanel">
    <h3>🏡 Fazendas salvas<button class="x" data-close="sFarmsP" title="fechar">✕</button></h3>
    <div id="sFarms"></div>
    <div class="buttons">
      <input id="sName" maxlength="30" placeholder="Nome da nova fazenda">
      <button id="sCreate" class="wbtn mini">➕ Criar</button>
    </div>
    <div id="sImport" class="buttons">
      <input id="sImpName" maxlength="30" value="Lunavi's farm">
      <button id="sImpGo" class="wbtn mini">📦 Salvar save deste navegador</button>
    </div>
  </section>
</div>`;
