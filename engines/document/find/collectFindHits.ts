import type { CrdtEditor } from '../crdtEditor.ts';
import type { NoteRecord, ShapeRecord, TableRecord, Variant } from '../records.ts';
import { findMatches, type Match, type MatchOptions } from '../../text/findMatches.ts';

export type FindPlace =
  | { kind: 'body'; block: number }
  | { kind: 'cell'; block: number; row: number; col: number }
  | { kind: 'shape'; block: number; shape: number; para: number }
  | { kind: 'note'; id: string }
  | ZonePlace;

/** A header or a footer, with the first page that shows it. */
export interface ZonePlace {
  kind: 'zone';
  section: number;
  isFooter: boolean;
  variant: Variant;
  handle: number;
  page: number;
}

export interface FindHit extends Match {
  place: FindPlace;
  /** The whole text of the place. */
  text: string;
}

/** Everything in a document that says it, in the order of reading; headers and footers last, each once. */
export function collectFindHits(
  document: CrdtEditor,
  zones: Iterable<ZonePlace>,
  needle: string,
  options: MatchOptions = {},
): FindHit[] {
  const hits: FindHit[] = [];
  const search = (place: FindPlace, text: string) => {
    for (const match of findMatches(text, needle, options)) hits.push({ ...match, place, text });
  };
  for (let block = 0; block < document.blockCount(); block += 1) {
    if (document.blockKind(block) === 'table') {
      for (const { r: row, ci: col } of cellsIn(document, block)) {
        search({ kind: 'cell', block, row, col }, document.cellText(block, row, col));
      }
    } else search({ kind: 'body', block }, document.paragraphText(block));
    const shapes: ShapeRecord[] = JSON.parse(document.paragraphShapesJson(block) || '[]');
    for (const { i: shape } of shapes) {
      const count = document.setShapeScope(block, shape);
      for (let para = 0; para < count; para += 1) {
        search({ kind: 'shape', block, shape, para }, document.paragraphText(para));
      }
      document.clearRenderScope();
    }
  }
  const notes: NoteRecord[] = JSON.parse(document.footnotesJson() || '[]');
  for (const { id, text } of notes.toSorted((one, other) => one.number - other.number)) {
    search({ kind: 'note', id }, text);
  }
  for (const zone of zones) {
    search(zone, document.sectionHeaderFooterText(zone.section, zone.isFooter, zone.variant));
  }
  return hits;
}

function cellsIn(document: CrdtEditor, block: number): TableRecord['cells'] {
  const json = document.tableGridJson(block);
  const table: TableRecord | undefined = json ? JSON.parse(json) : undefined;
  return table?.cells ?? [];
}
