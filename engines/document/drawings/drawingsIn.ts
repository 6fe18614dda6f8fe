import type { XmlElement } from '../../office/xmlNodes.ts';
import { chosenBranch } from '../file/alternatives.ts';
import { A, MC, WP } from '../../office/names.ts';
import { W } from '../file/names.ts';
import { PLAIN_SHAPE, type Drawing, type DrawingTools } from './drawing.ts';
import { frameOf } from './frame.ts';
import { graphicsIn } from './graphic.ts';
import { oldDrawingsIn } from './oldDrawing.ts';

const DRAWN = new Set(['drawing', 'pict', 'object']);

/** Whether a thing in a text is something to look at. */
export const isDrawn = (thing: XmlElement) =>
  thing.namespace === W ? DRAWN.has(thing.local) : thing.is(MC, 'AlternateContent');

/** The pictures and shapes that a thing in a text shows; most things show none. */
export function drawingsIn(thing: XmlElement, tools: DrawingTools): Drawing[] {
  if (!isDrawn(thing)) return [];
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
