import type { Colour, SceneShape } from '@dovrane/engines/deck/scene.ts';
import type { PresentationEditor } from '../presentationEditor.ts';
import type { UiState } from '../uiState.ts';
import { SILHOUETTES, SOLID } from '../controls/shapeForms.ts';

/** How the chosen shape looks. Colours are "#" and six digits, opacities whole percents. */
export interface ShapeAppearance {
  fill: string | null;
  fillGradient: boolean;
  fillOpacity: number;
  line: string | null;
  /** In points. */
  lineW: number | null;
  lineOpacity: number;
  hasLine: boolean;
  shadow: boolean;
  glowHex: string | null;
  /** A rectangle, whose corners can be round. */
  rectish: boolean;
  /** From 0 to 100, half of the shorter side. */
  corner: number;
  lineDash: number;
  geomPreset: string;
  /** Another of the usual forms can take its place. */
  geomEditable: boolean;
}

const USUAL_CORNER = 16_667;

/** Nothing without a chosen shape, and for pictures. */
export function shapeAppearance(
  editor: Pick<PresentationEditor, 'scene' | 'selectedShape' | 'shapeEffects'>,
  ui: Pick<UiState, 'shapeLineColor' | 'shapeLineWidthPt'>,
): ShapeAppearance | null {
  const shape = editor.scene.shapes[editor.selectedShape ?? -1];
  if (!shape || shape.img !== undefined) return null;
  const { fill, grad, line, geom, adj, fa, paths } = shape;
  const effects = editor.shapeEffects();
  const colour = ui.shapeLineColor ?? hexOf(line?.c);
  const width = line?.w === undefined ? null : Math.round(line.w / 127) / 100;
  const hasOwnForm = paths !== undefined || isLine(shape);
  const preset = geom === 'oval' ? 'ellipse' : (geom ?? 'rect');
  return {
    fill: hexOf(fill),
    fillGradient: !fill && grad !== undefined,
    fillOpacity: percent(fa),
    line: colour,
    lineW: ui.shapeLineWidthPt ?? width,
    lineOpacity: percent(line?.a),
    hasLine: colour !== null,
    shadow: effects?.shadow ?? false,
    glowHex: effects?.glowHex ?? null,
    rectish: !hasOwnForm && (preset === 'rect' || preset === 'roundRect'),
    corner: preset === 'roundRect' ? Math.round((adj?.[0] ?? USUAL_CORNER) / 500) : 0,
    lineDash: line?.dash === undefined || line.dash === SOLID ? -1 : line.dash,
    geomPreset: preset,
    geomEditable: !hasOwnForm && SILHOUETTES.some(([form]) => form === preset),
  };
}

/** How much of a chosen picture is seen, in percent; nothing for what is no picture. */
export function imageOpacity(
  editor: Pick<PresentationEditor, 'scene' | 'selectedShape'>,
): number | null {
  const shape = editor.scene.shapes[editor.selectedShape ?? -1];
  return shape?.img === undefined ? null : percent(shape.ia);
}

const isLine = ({ geom = '' }: SceneShape) => geom === 'line' || /connector/i.test(geom);

const percent = (share = 100_000) => Math.round(share / 1000);

const hexOf = (colour: Colour | undefined) =>
  colour ? `#${colour.map((part) => part.toString(16).padStart(2, '0')).join('')}` : null;
