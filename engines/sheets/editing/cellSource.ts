import { escapeAttribute, escapeText, unescape } from '../../office/xmlEscapes.ts';
import { shiftFormula } from '../shiftFormula.ts';
import { writtenText } from '../writtenText.ts';
import type { CellResult, CellValue } from './edits.ts';
import { attributeOf, withoutAttributes } from './sheetSource.ts';

/** A cell as it is written: its tag, and what stands in it. */
interface Cell {
  /** Without its sign at the end. */
  tag: string;
  formula: string;
  rest: string;
}

const FORMULA = (prefix: string) =>
  new RegExp(`<${prefix}f(?:\\s[^>]*)?(?:/>|>[^<]*</${prefix}f>)`);

/** The source of a cell after an edit; empty when nothing is left of it. */
export function editCell(
  source: string | undefined,
  ref: string,
  value: Exclude<CellValue, { kind: 'opened' }>,
  prefix: string,
): string {
  const cell = source === undefined ? undefined : readCell(source, prefix);
  const p = prefix;
  const tag = withoutAttributes(cell?.tag ?? `<${p}c r="${escapeAttribute(ref)}"`, 't', 'cm', 'vm');
  const closed = (type: string, content: string) =>
    `${tag}${type && ` t="${type}"`}>${content}</${p}c>`;
  switch (value.kind) {
    case 'empty':
      // What is left is how it looks.
      return attributeOf(tag, 's') === undefined ? '' : `${tag}/>`;
    case 'number':
      return closed('', `<${p}v>${escapeText(value.text)}</${p}v>`);
    case 'bool':
      return closed('b', `<${p}v>${value.value ? 1 : 0}</${p}v>`);
    case 'text': {
      const text = escapeText(writtenText(value.text));
      return closed('inlineStr', `<${p}is><${p}t xml:space="preserve">${text}</${p}t></${p}is>`);
    }
    case 'formula':
      return closed('', `<${p}f>${escapeText(value.text)}</${p}f>`);
    case 'result': {
      if (!cell?.formula) return source ?? '';
      // An array formula keeps its mark.
      const own = withoutAttributes(cell.tag, 't');
      const { type, content } = written(value.result, p);
      return `${own}${type}>${cell.formula}${content}</${p}c>`;
    }
  }
}

function written(result: CellResult | null, prefix: string): { type: string; content: string } {
  if (!result) return { type: '', content: '' };
  const text =
    result.type === 'b' ? String(Number(result.value)) : writtenText(String(result.value));
  return {
    type: result.type === 'n' ? '' : ` t="${result.type}"`,
    content: `<${prefix}v>${escapeText(text)}</${prefix}v>`,
  };
}

function readCell(source: string, prefix: string): Cell {
  const end = source.indexOf('>');
  const tag = source.slice(0, source.charAt(end - 1) === '/' ? end - 1 : end).trimEnd();
  const formula = FORMULA(prefix).exec(source)?.[0] ?? '';
  return { tag, formula, rest: source.slice(end + 1) };
}

/** The formula of a cell as its source holds it; an empty text where it points to a shared one. */
export interface WrittenFormula {
  text: string;
  type: string | undefined;
  /** Which shared one it is. */
  index: string | undefined;
}

export function formulaIn(source: string, prefix: string): WrittenFormula | undefined {
  const element = FORMULA(prefix).exec(source)?.[0];
  if (element === undefined) return undefined;
  const tag = element.slice(0, element.indexOf('>') + 1);
  const text = tag.endsWith('/>') ? '' : element.slice(tag.length, element.lastIndexOf('<'));
  return { text: unescape(text), type: attributeOf(tag, 't'), index: attributeOf(tag, 'si') };
}

/** The same cell with a formula of its own in place of one that it shares. */
export function withOwnFormula(
  source: string,
  shared: string,
  rows: number,
  columns: number,
  prefix: string,
): string {
  const text = escapeText(shiftFormula(shared, rows, columns));
  return source.replace(FORMULA(prefix), () => `<${prefix}f>${text}</${prefix}f>`);
}
