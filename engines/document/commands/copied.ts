import type { ListRecord, RunRecord } from '../records.ts';
import { CodePoints } from '../../text/codePoints.ts';
import type { ActiveText } from './activeText.ts';
import { pixelsOf } from './textLook.ts';

export interface Copied {
  text: string;
  /** The same with its look, for programs that take it. */
  html: string;
}

/** Where this attribute stands, all is meant as it is written: styles by their ids, empty paragraphs, fonts. */
export const OWN = 'data-dovrane';

/** All that is chosen; `isEnded` when the end of the last paragraph is too. */
export function copied(pieces: readonly ActiveText[], isEnded = false): Copied {
  const [first] = pieces;
  const blocks = [...Map.groupBy(pieces, ({ at }) => at.block).values()];
  if (first && blocks.length === 1 && !isEnded && pieces.length === 1) {
    const runs = runsOf(first);
    return { text: textOf(runs), html: `<span ${OWN}>${runs.map(marked).join('')}</span>` };
  }
  const lists = new OpenLists();
  const html = blocks.map((own) => {
    const [one] = own;
    if (!one || one.at.cell) return lists.upTo(0) + tableOf(own);
    const list: ListRecord | undefined = one.listJson ? JSON.parse(one.listJson) : undefined;
    const kind = list?.fmt === 5 ? 'ul' : 'ol';
    return lists.upTo(list ? list.lvl + 1 : 0, kind) + paragraphOf(one, list !== undefined);
  });
  const texts = blocks.map((own) =>
    own[0]?.at.cell ? rowsOf(own, textIn, '\t', '\n') : own.map(textIn).join(''),
  );
  const end = isEnded ? { text: '\n', html: `<p></p>` } : { text: '', html: '' };
  return {
    text: texts.join('\n') + end.text,
    html: `<div ${OWN}>${html.join('')}${lists.upTo(0)}${end.html}</div>`,
  };
}

/** Lists stand within each other, level by level. */
class OpenLists {
  readonly #open: string[] = [];

  upTo(depth: number, kind = ''): string {
    let html = '';
    const close = () => (html += `</${this.#open.pop()}>`);
    while (this.#open.length > depth) close();
    if (depth > 0 && this.#open.length === depth && this.#open.at(-1) !== kind) close();
    while (this.#open.length < depth) {
      this.#open.push(kind);
      html += `<${kind}>`;
    }
    return html;
  }
}

function paragraphOf(piece: ActiveText, isEntry: boolean): string {
  const { style, alignment } = piece;
  const level = /^Heading([1-6])$/.exec(style)?.[1];
  const tag = isEntry ? 'li' : level ? `h${level}` : 'p';
  const look = `style="text-align: ${alignment}" data-style="${escaped(style)}"`;
  return `<${tag} ${look}>${runsOf(piece).map(marked).join('')}</${tag}>`;
}

const tableOf = (cells: readonly ActiveText[]) => {
  const cellOf = (cell: ActiveText) => `<td>${runsOf(cell).map(marked).join('')}</td>`;
  return `<table><tr>${rowsOf(cells, cellOf, '', '</tr><tr>')}</tr></table>`;
};

const rowsOf = (
  cells: readonly ActiveText[],
  write: (cell: ActiveText) => string,
  between: string,
  below: string,
) =>
  [...Map.groupBy(cells, ({ at }) => at.cell?.row).values()]
    .map((row) => row.map(write).join(between))
    .join(below);

const textIn = (piece: ActiveText) => textOf(runsOf(piece));
const textOf = (runs: readonly RunRecord[]) =>
  runs
    .map(({ t }) => t)
    .join('')
    .replaceAll('\v', '\n');

/** What is chosen of a text. */
function runsOf({ runs, range }: ActiveText): RunRecord[] {
  const [from, to] = range();
  let passed = 0;
  return runs.flatMap((run) => {
    const points = new CodePoints(run.t);
    const start = passed;
    passed += points.count;
    const t = points.slice(Math.max(0, from - start), Math.max(0, to - start));
    return t === '' ? [] : [{ ...run, t }];
  });
}

const MARKS = [
  ['b', 'b'],
  ['i', 'i'],
  ['u', 'u'],
  ['s', 's'],
] as const;

function marked(run: RunRecord): string {
  const { c, sz, ff, hl } = run;
  let html = escaped(run.t).replaceAll(/[\n\v]/g, '<br>');
  for (const [key, tag] of MARKS) if (run[key]) html = `<${tag}>${html}</${tag}>`;
  if (run.va) html = run.va === 1 ? `<sup>${html}</sup>` : `<sub>${html}</sub>`;
  const css = [
    ...(c ? [`color: #${c}`] : []),
    ...(sz ? [`font-size: ${pixelsOf(sz)}px`] : []),
    ...(ff ? [`font-family: '${ff.replaceAll(/['\\]/g, '')}'`] : []),
  ].join('; ');
  const mark = hl ? ` data-highlight="${escaped(hl)}"` : '';
  if (css || mark) html = `<span style="${escaped(css)}"${mark}>${html}</span>`;
  return run.href && !run.href.startsWith('#')
    ? `<a href="${escaped(run.href)}">${html}</a>`
    : html;
}

const escaped = (text: string) =>
  text
    .replaceAll('&', '&amp;')
    .replaceAll('<', '&lt;')
    .replaceAll('>', '&gt;')
    .replaceAll('"', '&quot;');
