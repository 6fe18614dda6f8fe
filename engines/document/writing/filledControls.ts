import { copyElement, copyTag } from '../../office/copyElement.ts';
import type { XmlElement } from '../../office/xmlNodes.ts';
import { childOf, flagOf, W } from '../file/names.ts';
import type { Piece } from '../text/pieces.ts';
import type { Splice } from './writeText.ts';
import type { Writer } from './writer.ts';

/**
 * The format of letters that somebody wrote in the place of what a control shows while it is empty. A control around
 * whole paragraphs has it as a property.
 */
export const FILLED = 'filled';
const PLACEHOLDER = 'showingPlcHdr';

export const showsPlaceholder = (control: XmlElement) =>
  flagOf(childOf(control, 'sdtPr'), PLACEHOLDER) === true;

const filled = new WeakMap<XmlElement, XmlElement>();

/** The same control, which no longer shows a placeholder. */
export function filledControl(control: XmlElement): XmlElement {
  if (!control.is(W, 'sdt') || !showsPlaceholder(control)) return control;
  let copy = filled.get(control);
  if (!copy) {
    copy = copyTag(control);
    for (const child of control.elements()) {
      const isContent = child.is(W, 'sdtContent');
      const own = isContent ? copyTag(child) : copyElement(child);
      const sign = childOf(own, PLACEHOLDER);
      if (sign && !isContent) own.remove(sign);
      copy.insert(own);
    }
    filled.set(control, copy);
  }
  return copy;
}

/** How letters look that are written in the innermost control: it says so, since its placeholder looks otherwise. */
export const lookOfControl = (within: Piece['within']): XmlElement | undefined =>
  childOf(
    childOf(
      within.findLast((span) => span.is(W, 'sdt')),
      'sdtPr',
    ),
    'rPr',
  );

/** For saving: what controls around whole paragraphs no longer say. */
export const filledSplices = ({ now, held, changes }: Writer, text: string): Splice[] =>
  [...now.flows().keys()].flatMap((id) => {
    const control = held.nodes.elementOf(id);
    const { origin } = childOf(childOf(control, 'sdtPr'), PLACEHOLDER) ?? {};
    const isHere = origin?.text === text && changes.get(id)[FILLED] === true;
    return isHere ? [{ start: origin.start, end: origin.end, xml: '' }] : [];
  });
