import { placeOfRef } from '../references.ts';
import type { CellEdit } from './edits.ts';
import { attributeOf, withoutAttributes } from './sheetSource.ts';

/** A column, or several that are alike, as the source of a sheet tells of them. */
interface Columns {
  first: number;
  last: number;
  /** Without its end. */
  tag: string;
}

/** The source of a sheet in which the columns of these cells are as wide as they ask for. */
export function withWiderColumns(
  source: string,
  prefix: string,
  edits: readonly Pick<CellEdit, 'ref' | 'letters'>[],
): string {
  const wanted = new Map<number, number>();
  for (const { ref, letters = 0 } of edits) {
    const column = placeOfRef(ref)?.column;
    if (column && letters > (wanted.get(column) ?? 0)) wanted.set(column, letters);
  }
  if (wanted.size === 0) return source;
  const rowsFrom = source.indexOf(`<${prefix}sheetData`);
  const known = new RegExp(`<${prefix}cols(?:\\s[^>]*)?>([^]*?)</${prefix}cols>`).exec(
    source.slice(0, rowsFrom),
  );
  let columns = [...(known?.[1] ?? '').matchAll(/<[^>]*\smin=[^>]*>/g)].map(([tag]): Columns => ({
    first: Number(attributeOf(tag, 'min')),
    last: Number(attributeOf(tag, 'max')),
    tag: withoutAttributes(tag.replace(/\s*\/?>$/, ''), 'min', 'max'),
  }));
  for (const [column, letters] of wanted) columns = widened(columns, column, letters, prefix);
  const written = columns
    .toSorted((one, other) => one.first - other.first)
    .map(({ first, last, tag }) => `${tag} min="${first}" max="${last}"/>`);
  const [from, to] = known ? [known.index, known.index + known[0].length] : [rowsFrom, rowsFrom];
  return `${source.slice(0, from)}<${prefix}cols>${written.join('')}</${prefix}cols>${source.slice(to)}`;
}

function widened(columns: Columns[], column: number, letters: number, prefix: string): Columns[] {
  const at = columns.find(({ first, last }) => column >= first && column <= last);
  if (at && Number(attributeOf(at.tag, 'width')) >= letters) return columns;
  const tag = withoutAttributes(at?.tag ?? `<${prefix}col`, 'width', 'customWidth');
  const own = { first: column, last: column, tag: `${tag} width="${letters}" customWidth="1"` };
  if (!at) return [...columns, own];
  const beside = [
    { ...at, last: column - 1 },
    { ...at, first: column + 1 },
  ].filter(({ first, last }) => last >= first);
  return [...columns.filter((one) => one !== at), own, ...beside];
}
