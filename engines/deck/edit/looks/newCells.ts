import { copyElement, copyTag } from '../../../office/copyElement.ts';
import { XmlElement } from '../../../office/xmlNodes.ts';
import { A } from '../../../office/names.ts';
import { partOf } from '../../read/names.ts';
import { cellsOf } from './tableParts.ts';

// New cells look like those beside them. What names a row or column for programs stays with the first one.

export function emptyRow(model: XmlElement): XmlElement {
  const row = copyTag(model);
  for (const cell of cellsOf(model)) row.insert(emptyCell(cell));
  return row;
}

export const newColumn = (model: XmlElement): XmlElement => copyTag(model);

export function emptyCell(model: XmlElement): XmlElement {
  const cell = copyElement(model);
  const body = partOf(cell, 'txBody');
  const [first, ...others] = (body?.elements() ?? []).filter(({ local }) => local === 'p');
  for (const paragraph of others) body?.remove(paragraph);
  if (!first) return cell;
  const letters = partOf(partOf(first, 'r'), 'rPr') ?? partOf(first, 'endParaRPr');
  for (const child of first.children.slice()) {
    if (!(child instanceof XmlElement) || child.local !== 'pPr') first.remove(child);
  }
  if (letters) first.insert(endOf(letters));
  return cell;
}

/** How letters look that somebody writes there. */
function endOf(letters: XmlElement): XmlElement {
  const end = new XmlElement(A, 'endParaRPr');
  for (const { local, namespace, value } of letters.attributes) end.set(local, value, namespace);
  for (const child of letters.elements()) {
    if (!child.local.startsWith('hlink')) end.insert(copyElement(child));
  }
  return end;
}
