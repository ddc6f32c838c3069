// The ten signs on the app's buttons: single shapes in the colour of the text beside them.

export type CalcIcon = 'speaker' | 'mute' | 'gear' | 'trophy' | 'pad' | 'calc' | 'play' | 'dice' | 'back' | 'del';

// biome-ignore format: one shape a line
const calcIcons: Readonly<Record<CalcIcon, string>> = {
  speaker: 'M3 9v6h4l6 5V4L7 9zm13-1.8v9.6a5 5 0 0 0 0-9.6zm0-4.4v2.3a7.2 7.2 0 0 1 0 13.8v2.3a9.4 9.4 0 0 0 0-18.4z',
  mute: 'M3 9v6h4l6 5V4L7 9zm12.2 1.2 1.6-1.6 2.2 2.2 2.2-2.2 1.6 1.6-2.2 2.2 2.2 2.2-1.6 1.6-2.2-2.2-2.2 2.2-1.6-1.6 2.2-2.2z',
  gear: 'M10.1 4.8 10.2 1.4 13.8 1.4 13.9 4.8 15.7 5.6 18.2 3.2 20.8 5.8 18.4 8.3 19.2 10.1 22.6 10.2 22.6 13.8 19.2 13.9 18.4 15.7 20.8 18.2 18.2 20.8 15.7 18.4 13.9 19.2 13.8 22.6 10.2 22.6 10.1 19.2 8.3 18.4 5.8 20.8 3.2 18.2 5.6 15.7 4.8 13.9 1.4 13.8 1.4 10.2 4.8 10.1 5.6 8.3 3.2 5.8 5.8 3.2 8.3 5.6zM12 8.4a3.6 3.6 0 1 0 0 7.2 3.6 3.6 0 0 0 0-7.2z',
  trophy: 'M6 3h12v2h4v3a5 5 0 0 1-4.6 5A6 6 0 0 1 13.5 16v2H17v3H7v-3h3.5v-2a6 6 0 0 1-3.9-3A5 5 0 0 1 2 8V5h4zM4 7v1a3 3 0 0 0 2 2.8V7zm14 0v3.8A3 3 0 0 0 20 8V7z',
  pad: 'M7 6h10a6 6 0 0 1 6 6.5c-.3 3.5-1.3 6-3.5 6-1.8 0-2.8-2.5-4.5-2.5H9c-1.7 0-2.7 2.5-4.5 2.5-2.2 0-3.2-2.5-3.5-6A6 6 0 0 1 7 6zm-1 3v1.8H4.2v2H6v1.8h2v-1.8h1.8v-2H8V9zm10.5 0a1.3 1.3 0 1 0 0 2.6 1.3 1.3 0 0 0 0-2.6zm2.3 3a1.3 1.3 0 1 0 0 2.6 1.3 1.3 0 0 0 0-2.6z',
  calc: 'M6 2h12a2 2 0 0 1 2 2v16a2 2 0 0 1-2 2H6a2 2 0 0 1-2-2V4a2 2 0 0 1 2-2zm1 3v4h10V5zm0 6.5v2.5h2.5v-2.5zm3.8 0v2.5h2.5v-2.5zm3.7 0v2.5H17v-2.5zM7 16v2.5h2.5V16zm3.8 0v2.5h2.5V16zm3.7 0v2.5H17V16z',
  play: 'M7 4.2v15.6a1.2 1.2 0 0 0 1.8 1L21 13a1.2 1.2 0 0 0 0-2L8.8 3.2a1.2 1.2 0 0 0-1.8 1z',
  dice: 'M6 2h12a4 4 0 0 1 4 4v12a4 4 0 0 1-4 4H6a4 4 0 0 1-4-4V6a4 4 0 0 1 4-4zm1.5 3.5a2 2 0 1 0 0 4 2 2 0 0 0 0-4zm9 0a2 2 0 1 0 0 4 2 2 0 0 0 0-4zM12 10a2 2 0 1 0 0 4 2 2 0 0 0 0-4zm-4.5 4.5a2 2 0 1 0 0 4 2 2 0 0 0 0-4zm9 0a2 2 0 1 0 0 4 2 2 0 0 0 0-4z',
  back: 'M15.5 3.5 18 6l-6 6 6 6-2.5 2.5L7 12z',
  del: 'M8.5 4H21a2 2 0 0 1 2 2v12a2 2 0 0 1-2 2H8.5L1 12zm3.2 4L10 9.7l2.3 2.3L10 14.3l1.7 1.7 2.3-2.3 2.3 2.3 1.7-1.7-2.3-2.3L18 9.7 16.3 8 14 10.3z',
};

export function svgIcon(path: string, viewBox = '0 0 24 24'): string {
  return `<svg class="ac-icon" viewBox="${viewBox}" aria-hidden="true"><path fill="currentColor" fill-rule="evenodd" d="${path}"/></svg>`;
}

export function calcIcon(name: CalcIcon): string {
  return svgIcon(calcIcons[name]);
}
