// A line one pixel wide round what a sprite shows, drawn with the sprite itself.
import { Color, type ColorRepresentation, type MeshBasicMaterial, Vector2 } from 'three';

export interface PieceOutline {
  readonly color: { value: Color };
  /** The size of one pixel of the sheet, as part of the whole. */
  readonly texel: { value: Vector2 };
  /** 1 while the line is drawn. */
  readonly on: { value: number };
}

/** It comes before pixels are cut off by their alpha, and is divided by the material's colour, which follows. */
const outlinedMap = `
vec4 sampledDiffuseColor = texture2D( map, vMapUv );
if ( outlineOn > 0.5 && sampledDiffuseColor.a < 0.5 ) {
  vec2 across = vec2( outlineTexel.x, 0.0 );
  vec2 along = vec2( 0.0, outlineTexel.y );
  float besides = max( texture2D( map, vMapUv - across ).a, texture2D( map, vMapUv + across ).a );
  float aboveOrBelow = max( texture2D( map, vMapUv - along ).a, texture2D( map, vMapUv + along ).a );
  if ( max( besides, aboveOrBelow ) > 0.5 ) {
    sampledDiffuseColor = vec4( outlineColor / max( diffuse, vec3( 0.001 ) ), 1.0 );
  }
}
diffuseColor *= sampledDiffuseColor;
`;

/** Gives the material of a sprite the outline; before each draw `isOn` is asked whether it shows. */
export function applyPieceOutline(
  material: MeshBasicMaterial,
  color: ColorRepresentation,
  sheetWidth: number,
  sheetHeight: number,
  isOn: () => boolean,
): PieceOutline {
  const outline: PieceOutline = {
    color: { value: new Color(color) },
    texel: { value: new Vector2(1 / sheetWidth, 1 / sheetHeight) },
    on: { value: 1 },
  };
  material.onBeforeCompile = shader => {
    Object.assign(shader.uniforms, {
      outlineColor: outline.color,
      outlineTexel: outline.texel,
      outlineOn: outline.on,
    });
    const uniforms = 'uniform vec3 outlineColor;\nuniform vec2 outlineTexel;\nuniform float outlineOn;\n';
    shader.fragmentShader = uniforms + shader.fragmentShader.replace('#include <map_fragment>', outlinedMap);
  };
  material.customProgramCacheKey = () => 'piece-outline';
  const before = material.onBeforeRender;
  material.onBeforeRender = (...drawn) => {
    outline.on.value = Number(isOn());
    before.apply(material, drawn);
  };
  return outline;
}
