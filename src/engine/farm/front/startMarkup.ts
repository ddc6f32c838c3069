// What stands on the page before play: the line while all loads, and the start screen.

export const startMarkup = `
<div id="loading">Carregando a fazenda…</div>

<div id="start">
  <h1 class="logo"><span>Lunavi's</span> <b>Farm</b></h1>
  <nav class="menu">
    <button id="sPlay" class="wbtn green"><i class="ic ic-play"></i><span id="sPlayT">Jogar</span></button>
    <button id="sSetBtn" class="wbtn"><i class="ic ic-gear"></i>Opções</button>
    <button id="sNew" class="wbtn mini"><i class="ic ic-seed"></i>Novo jogo</button>
    <button class="wbtn mini pwaB">📲 Instalar o jogo</button>
    <p>Plante, colha e seja feliz!</p>
  </nav>
</div>`;
