import type { XmlElement } from '../../../office/xmlNodes.ts';
import type { Value } from '../../../together/loro.ts';
import { fillIn } from '../../read/fills.ts';
import { A } from '../../../office/names.ts';
import { solid } from '../../write/template/theme.ts';
import type { Look } from './changeLooks.ts';
import { setFill } from './fills.ts';
import { setLineColour, setLineDash, setLineWidth } from './lines.ts';
import { newElement } from './newElement.ts';
import { childFor, putChild } from './putChild.ts';

/** What people change of a table's cell, by the values that shapes take for it. */
export const CELL_LOOKS = {
  fill: (cell, value) => setFill(childFor(cell, A, 'tcPr'), value),
  lineColour: (cell, value) => setEdges(cell, setLineColour, value),
  lineWidth: (cell, value) => setEdges(cell, setLineWidth, value),
  lineDash: (cell, value) => setEdges(cell, setLineDash, value),
} satisfies Readonly<Record<string, Look>>;

function setEdges(cell: XmlElement, set: Look, value: Value): void {
  const properties = childFor(cell, A, 'tcPr');
  for (const edge of ['lnL', 'lnR', 'lnT', 'lnB']) {
    const line = childFor(properties, A, edge);
    set(line, value);
    // Without a colour, an edge says nothing: the style of the table would be heard.
    if (!fillIn(line)) putChild(line, newElement(solid('tx1')));
  }
}
