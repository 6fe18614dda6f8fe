import type { ListRecord, RunRecord } from '../records.ts';
import { CodePoints } from '../../text/codePoints.ts';
import type { ActiveText } from './activeText.ts';
import type { CopiedThing } from './copiedThings.ts';
import { pixelsOf } from './textLook.ts';

export interface Copied {
  text: string;
  /** The same with its look, for programs that take it. */
  html: string;
}

/** Where this attribute stands, all is meant as it is written: styles by their ids, empty paragraphs, fonts. */
export const OWN = 'data-dovrane';
/** What a note says, where its number stands; and how much of a picture is cut off. */
export const NOTE = 'data-note';
export const CROP = 'data-crop';

type Things = ReadonlyMap<ActiveText, readonly CopiedThing[]>;

/** All that is chosen, with the things in it; `isEnded` when the end of the last paragraph is too. */
export function copied(
  pieces: readonly ActiveText[],
  things: Things = new Map(),
  isEnded = false,
): Copied {
  const contentOf = (piece: ActiveText) => contentIn(piece, things.get(piece) ?? []);
  const [first] = pieces;
  const blocks = [...Map.groupBy(pieces, ({ at }) => at.block).values()];
  if (first && blocks.length === 1 && !isEnded && pieces.length === 1) {
    return { text: textIn(first), html: `<span ${OWN}>${contentOf(first)}</span>` };
  }
  const lists = new OpenLists();
  const html = blocks.map((own) => {
    const [one] = own;
    if (!one || one.at.cell) return lists.upTo(0) + tableOf(own, contentOf);
    const list: ListRecord | undefined = one.listJson ? JSON.parse(one.listJson) : undefined;
    const kind = list?.fmt === 5 ? 'ul' : 'ol';
    return (
      lists.upTo(list ? list.lvl + 1 : 0, kind) + paragraphOf(one, list !== undefined, contentOf)
    );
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

type ContentOf = (piece: ActiveText) => string;

function paragraphOf(piece: ActiveText, isEntry: boolean, contentOf: ContentOf): string {
  const { style, alignment } = piece;
  const level = /^Heading([1-6])$/.exec(style)?.[1];
  const tag = isEntry ? 'li' : level ? `h${level}` : 'p';
  const look = `style="text-align: ${alignment}" data-style="${escaped(style)}"`;
  return `<${tag} ${look}>${contentOf(piece)}</${tag}>`;
}

const tableOf = (cells: readonly ActiveText[], contentOf: ContentOf) => {
  const cellOf = (cell: ActiveText) => `<td>${contentOf(cell)}</td>`;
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

/** The letters that are chosen, and between them the things. */
function contentIn(piece: ActiveText, things: readonly CopiedThing[]): string {
  const [start, end] = piece.range();
  const places = [start, ...things.map(({ at }) => at), end];
  return places
    .slice(1)
    .map((to, order) => {
      const thing = things[order];
      const letters = runsOf(piece, [places[order] ?? start, to]).map(marked);
      return letters.join('') + (thing ? thingIn(thing) : '');
    })
    .join('');
}

function thingIn({ picture, note }: CopiedThing): string {
  if (note) return `<sup ${NOTE}="${escaped(note.text)}">${note.number || '*'}</sup>`;
  if (!picture) return '';
  const { source, width, height, alt, crop } = picture;
  const cut = crop ? ` ${CROP}="${crop.join(' ')}"` : '';
  return `<img src="${source}" width="${width}" height="${height}" alt="${escaped(alt)}"${cut}>`;
}

const textIn = (piece: ActiveText) =>
  runsOf(piece)
    .map(({ t }) => t)
    .join('')
    .replaceAll('\v', '\n');

/** What is chosen of a text. */
function runsOf({ runs, range }: ActiveText, [from, to] = range()): RunRecord[] {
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
