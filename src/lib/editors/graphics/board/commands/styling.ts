import type { DvgShape } from '@dovrane/engines/graphics/scene/shapes.ts';
import type { BoardState } from '../state/boardState.svelte.ts';
import type { BoardStyle } from '../state/boardStyle.ts';
import { changeChosen, mayArrange } from './arranging.ts';

/** For the next shapes, and for those that are chosen. */
export function applyStyle(board: BoardState, patch: Partial<BoardStyle>): void {
  board.style = { ...board.style, ...patch };
  if (mayArrange(board)) changeChosen(board, (shape) => styled(shape, patch));
}

type Looks = Partial<Record<keyof BoardStyle, unknown>>;

/** What of a style a shape of this kind takes. */
function styled(shape: DvgShape, patch: Partial<BoardStyle>): DvgShape {
  const { kind } = shape;
  const isArea = kind === 'rect' || kind === 'ellipse' || kind === 'path';
  const isPicture = kind === 'image';
  const takes: Record<keyof BoardStyle, boolean> = {
    stroke: !isPicture,
    fill: !isPicture,
    strokeWidth: true,
    opacity: true,
    dash: !isPicture && kind !== 'text',
    strokeAlign: isArea,
    shadow: true,
    gradient: isArea,
    fontSize: kind === 'text',
    fontFamily: kind === 'text',
    bold: kind === 'text',
    italic: kind === 'text',
    letterSpacing: kind === 'text',
  };
  const taken: Looks = {};
  for (const [name, value] of Object.entries(patch) as [keyof BoardStyle, unknown][]) {
    if (takes[name]) taken[name] = isUsual(name, value) ? undefined : value;
  }
  return withoutEmpty({ ...shape, ...taken } as DvgShape);
}

/** What a shape has anyway is not written into it. */
const isUsual = (name: keyof BoardStyle, value: unknown) =>
  value === null ||
  value === false ||
  (name === 'opacity' && value === 1) ||
  (name === 'dash' && value === 'solid') ||
  (name === 'letterSpacing' && value === 0);

const withoutEmpty = (shape: DvgShape) =>
  Object.fromEntries(Object.entries(shape).filter(([, value]) => value !== undefined)) as DvgShape;

/** The look that a shape drawn now gets, beside its stroke, fill and place. */
export function besides({ style }: BoardState, { isArea }: { isArea: boolean }) {
  const { opacity, dash, shadow, gradient, strokeAlign } = style;
  return {
    ...(opacity < 1 && { opacity }),
    ...(dash !== 'solid' && { dash }),
    ...(shadow && { shadow }),
    ...(isArea && gradient && { gradient }),
    ...(isArea && strokeAlign && { strokeAlign }),
  };
}
