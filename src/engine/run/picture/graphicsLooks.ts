// What a graphics mode makes of a level that can be shown in several ways: it rewrites the level's components.
import { type GraphicsMode, loadGraphicsMode } from '../../base/graphicsMode';
import type { ComponentRecord } from '../../level/definition';

/** The cartoon is drawn by the usual passes. */
const postfx: Readonly<Partial<Record<GraphicsMode, ComponentRecord>>> = {
  real: {
    type: 'postfx',
    bloom: true,
    bloomStrength: 0.12,
    bloomThreshold: 1.4,
    bloomRadius: 0.35,
    temperature: 3,
    tint: 2,
    vignette: 0.38,
    vignetteSmooth: 0.7,
    lens: 0,
    exposure: 0.9,
    maxPixelRatio: 2,
  },
  pixel: {
    type: 'postfx',
    bloom: false,
    temperature: 3,
    tint: 2,
    vignette: 0.3,
    lens: 0,
    exposure: 0.95,
    pixel: true,
    pixelScale: 3,
    levels: 22,
    dither: 0.55,
  },
};

/** Changes the list itself. Without a mode, and in levels that know only one look, it stays as it is. */
export function applyGraphicsMode(components: ComponentRecord[], mode = loadGraphicsMode()): void {
  if (!mode || !components.some(({ type }) => type === 'mouth3d')) return;
  const cartoon = mode === 'cartoon';
  change(components, 'mouth3d', { style: cartoon ? 'cartoon' : 'real' });
  change(components, 'environment', { light: cartoon ? 0.6 : 0.15 });
  const own = components.findIndex(({ type }) => type === 'postfx');
  if (own >= 0) components.splice(own, 1);
  const look = postfx[mode];
  if (look) components.push(look);
}

function change(components: ComponentRecord[], type: string, fields: Omit<ComponentRecord, 'type'>): void {
  const place = components.findIndex(component => component.type === type);
  const component = components[place];
  if (component) components[place] = { ...component, ...fields };
}
