import type { XmlElement } from '../../../office/xmlNodes.ts';
import type { Value } from '../../../together/loro.ts';
import { DASHES } from '../../read/outline.ts';
import { plainFill } from './fills.ts';
import { newElement } from './newElement.ts';
import { putChild } from './putChild.ts';

// What people can change of a line, by its `ln`. Each thing that it doesn't say comes from the theme.

/** As `setFill` takes colours; "" for no line. */
export function setLineColour(line: XmlElement, value: Value): void {
  const xml = plainFill(`${value}`);
  if (xml) putChild(line, newElement(xml));
}

/** The widest that the format knows, in EMU. */
const WIDEST = 20_116_800;

export function setLineWidth(line: XmlElement, value: Value): void {
  const width = Math.round(Number(value));
  if (width >= 0) line.set('w', `${Math.min(width, WIDEST)}`);
}

/** By the codes of scenes. */
export function setLineDash(line: XmlElement, value: Value): void {
  putChild(line, newElement(`<a:prstDash val="${DASHES[Number(value)] ?? 'solid'}"/>`));
}
