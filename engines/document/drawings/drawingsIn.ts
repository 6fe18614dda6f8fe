import type { XmlElement } from '../../office/xmlNodes.ts';
import { chosenBranch } from '../file/alternatives.ts';
import { A, MC, WP } from '../../office/names.ts';
import { MATH, W } from '../file/names.ts';
import { PLAIN_SHAPE, type Drawing, type DrawingTools } from './drawing.ts';
import { frameOf } from './frame.ts';
import { graphicsIn } from './graphic.ts';
import { oldDrawingsIn } from './oldDrawing.ts';

const DRAWN = new Set(['drawing', 'pict', 'object']);

/** Whether a thing in a text is something to look at. */
export const isDrawn = (thing: XmlElement) =>
  thing.namespace === W
    ? DRAWN.has(thing.local)
    : thing.namespace === MATH || thing.is(MC, 'AlternateContent');

/** The pictures and shapes that a thing in a text shows; most things show none. */
export function drawingsIn(thing: XmlElement, tools: DrawingTools): Drawing[] {
  if (!isDrawn(thing)) return [];
  if (thing.namespace === MATH) return [equation(thing)];
  if (thing.is(MC, 'AlternateContent')) {
    return chosenBranch(thing).flatMap((branch) => drawingsIn(branch, tools));
  }
  if (thing.local === 'drawing') {
    return thing.elements().flatMap((drawing) => {
      if (drawing.namespace !== WP) return [];
      const [shown] = drawing.child(A, 'graphic')?.child(A, 'graphicData')?.elements() ?? [];
      return shown ? graphicsIn(shown, frameOf(drawing, tools), tools) : [];
    });
  }
  const drawings = oldDrawingsIn(thing, tools);
  if (drawings.length > 0 || thing.local !== 'object') return drawings;
  const [w, h] = [96, 64];
  return [{ ...PLAIN_SHAPE, ...INLINE, w, h, kind: 'object' }];
}

const INLINE = { float: 'inline', wrap: 'none', wrapText: 'bothSides', alt: '' } as const;
/** Files do not say how large an equation is: about as large as its letters. */
const LETTER = { w: 9, h: 26 };

function equation(element: XmlElement): Drawing {
  let text = '';
  for (const one of element.all()) if (one.is(MATH, 't')) text += one.text;
  const w = LETTER.w * Math.max(2, text.length);
  return { ...PLAIN_SHAPE, ...INLINE, w, h: LETTER.h, kind: 'equation', text };
}
