import type { XmlElement } from '../../../office/xmlNodes.ts';
import type { SlideContext } from '../context.ts';
import { readable } from '../deckFile.ts';
import { DIAGRAM, R } from '../../../office/names.ts';
import { partOf } from '../names.ts';

/** The shapes that a diagram was last drawn with, and the part that they stand in. */
export interface DiagramShapes {
  tree: XmlElement;
  part: string;
}

/** Programs keep a drawing beside the data of a diagram, so that others need not arrange it anew. */
export function diagramShapes(
  frame: XmlElement,
  { package: file, part, target }: SlideContext,
): DiagramShapes | undefined {
  const ids = [...frame.all()].find((one) => one.is(DIAGRAM, 'relIds'));
  if (!ids) return undefined;
  const data = target(ids.get('dm', R));
  const model = data && !data.external ? readable(file, data.target) : undefined;
  const named = model && [...model.all()].find(({ local }) => local === 'dataModelExt');
  const drawings = file.relationships(part).filter(({ type }) => type === 'diagramDrawing');
  const drawing =
    // A copy names it itself.
    target(ids.get('drawing', R)) ??
    drawings.find(({ id }) => id === named?.get('relId')) ??
    // Only when nothing else can be meant.
    (drawings.length === 1 ? drawings[0] : undefined);
  const tree =
    drawing && !drawing.external ? partOf(readable(file, drawing.target), 'spTree') : undefined;
  return tree && drawing && { tree, part: drawing.target };
}
