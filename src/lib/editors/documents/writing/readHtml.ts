import { CROP, NOTE, OWN } from '@dovrane/engines/document/commands/copied.ts';
import type { NewPicture } from '@dovrane/engines/document/writing/newPictures.ts';
import { sniffImage } from '@dovrane/engines/office/sniffImage.ts';
import type {
  StyledLine,
  StyledRun,
  TextMark,
} from '@dovrane/engines/document/commands/styledLines.ts';

/** What stands around a piece of text. */
interface Around {
  marks: ReadonlySet<TextMark>;
  href?: string;
  style?: string;
  /** The innermost list, and how many there are around it. */
  list?: 'bullet' | 'number';
  level: number;
  align?: StyledLine['align'];
  /** Further formats of letters. */
  look?: NonNullable<StyledRun['look']>;
  keepsSpaces?: boolean;
  /** It was copied here, and is meant as it is written. */
  isOwn?: boolean;
}

const STYLES: Readonly<Record<string, string>> = {
  H1: 'Heading1',
  H2: 'Heading2',
  H3: 'Heading3',
  H4: 'Heading4',
  H5: 'Heading4',
  H6: 'Heading4',
  BLOCKQUOTE: 'Quote',
};
const MARKS: Readonly<Record<string, TextMark>> = {
  B: 'bold',
  STRONG: 'bold',
  I: 'italic',
  EM: 'italic',
  U: 'underline',
  S: 'strike',
  DEL: 'strike',
  SUP: 'superscript',
  SUB: 'subscript',
};
const LINES =
  /^(?:ADDRESS|ARTICLE|BLOCKQUOTE|DD|DIV|DL|DT|FIGCAPTION|FIGURE|FOOTER|H[1-6]|HEADER|HR|LI|MAIN|NAV|OL|P|PRE|SECTION|TABLE|TD|TH|TR|UL)$/;
const UNREAD = /^(?:HEAD|META|NOSCRIPT|SCRIPT|STYLE|TEMPLATE|TITLE)$/;

/** Paragraphs with their looks, as web pages and other programs copy them; empty ones are only space there. */
export function readHtml(html: string): StyledLine[] {
  const { body } = new DOMParser().parseFromString(html, 'text/html');
  return linesIn(body, { marks: new Set(), level: -1 });
}

function linesIn(root: Node, outside: Around): StyledLine[] {
  const lines: StyledLine[] = [];
  let runs: StyledRun[] = [];
  let look: Omit<StyledLine, 'runs'> = {};
  /** A list entry that has no line yet. */
  let entry: Pick<StyledLine, 'list' | 'level'> = {};
  /** Spaces at the ends of a line are part of it. */
  let isExact = false;

  const endsWithSpace = () => /(?:^|[\s])$/.test(runs.at(-1)?.text ?? '');

  function endLine() {
    const last = runs.at(-1);
    if (last && !isExact) runs[runs.length - 1] = { ...last, text: last.text.trimEnd() };
    const isThing = ({ picture, note }: StyledRun) => picture !== undefined || note !== undefined;
    const filled = runs.filter((run) => run.text !== '' || isThing(run));
    if (filled.some((run) => isExact || run.text.trim() !== '' || isThing(run)))
      lines.push({ runs: filled, ...look });
    runs = [];
  }

  function begin({ style, align, isOwn = false }: Around) {
    isExact = isOwn;
    look = { ...(style && { style }), ...(align && { align }), ...entry };
    entry = {};
  }

  function write(said: string, around: Around) {
    const { marks, href, look: own, keepsSpaces } = around;
    const parts = keepsSpaces ? said.split('\n') : [said.replaceAll(/[ \t\r\n]+/g, ' ')];
    for (const [index, part] of parts.entries()) {
      if (index > 0) endLine();
      const text = !keepsSpaces && endsWithSpace() ? part.trimStart() : part;
      if (text === '') continue;
      if (runs.length === 0) begin(around);
      runs.push({ text, marks: [...marks], ...(href && { href }), ...(own && { look: own }) });
    }
  }

  function put(thing: Pick<StyledRun, 'picture' | 'note'>, around: Around) {
    if (runs.length === 0) begin(around);
    runs.push({ text: '', marks: [], ...thing });
  }

  function read(node: Node, around: Around) {
    if (node instanceof Text) return write(node.data, around);
    if (!(node instanceof HTMLElement) || UNREAD.test(node.tagName)) return;
    const { tagName } = node;
    const picture = node instanceof HTMLImageElement ? pictureIn(node) : undefined;
    if (picture) return put({ picture }, around);
    const note = around.isOwn ? node.getAttribute(NOTE) : null;
    if (note !== null) return put({ note }, around);
    if (tagName === 'BR') {
      if (!around.isOwn) return endLine();
      if (runs.length === 0) begin(around);
      return void runs.push({ text: '\n', marks: [] });
    }
    const isLine = LINES.test(tagName);
    if (isLine) endLine();
    const within = lookWithin(node, around);
    const rows = node instanceof HTMLTableElement ? cellsOf(node, within) : [];
    // Mails and old pages put all of their text into one cell.
    if ((rows[0]?.length ?? 0) > (around.isOwn ? 0 : 1)) {
      const table = lines.length;
      lines.push(...rows.map((cells) => ({ runs: joined(cells, '\t'), row: { table, cells } })));
      return;
    }
    if (tagName === 'LI')
      entry = { list: within.list ?? 'bullet', level: Math.max(0, within.level) };
    else if (isLine && within.isOwn) entry = { list: 'none' };
    if (isLine && within.isOwn && node.childNodes.length === 0) {
      begin(within);
      lines.push({ runs: [], ...look });
    }
    for (const child of node.childNodes) read(child, within);
    if (isLine) endLine();
  }

  for (const child of root.childNodes) read(child, outside);
  endLine();
  return lines;
}

/** Of a picture that was copied with its text. Others stand on the web, and are not asked for. */
function pictureIn(image: HTMLImageElement): NewPicture | undefined {
  const [, data] =
    /^data:image\/[\w+.-]+;base64,(.*)$/s.exec(image.getAttribute('src') ?? '') ?? [];
  const [, kind = ''] = /^data:image\/([\w-]+)/.exec(image.getAttribute('src') ?? '') ?? [];
  if (data === undefined || !/^(?:png|jpe?g|gif|bmp|[ew]mf|tiff?)$/.test(kind)) return undefined;
  let letters: string;
  try {
    letters = atob(data);
  } catch {
    return undefined;
  }
  const bytes = Uint8Array.from(letters, (letter) => letter.charCodeAt(0));
  const size = sniffImage(bytes);
  const [width, height] = [
    Number(image.getAttribute('width')) || size?.width,
    Number(image.getAttribute('height')) || size?.height,
  ];
  const crop = image.getAttribute(CROP)?.split(' ').map(Number);
  return width && height ? { bytes, kind, width, height, alt: image.alt, crop } : undefined;
}

const joined = (parts: readonly (readonly StyledRun[])[], between: string): StyledRun[] =>
  parts.flatMap((runs, at) => (at > 0 ? [{ text: between, marks: [] }, ...runs] : runs));

/** The most that a cell can say it is wide or high. */
const WIDEST = 100;

/** All rows are equally long; what a cell covers beside itself is empty. */
function cellsOf(table: HTMLTableElement, around: Around): StyledRun[][][] {
  const rows: (StyledRun[] | undefined)[][] = Array.from(table.rows, () => []);
  for (const [at, { cells }] of [...table.rows].entries()) {
    for (const cell of cells) {
      const row = rows[at] ?? [];
      const free = row.findIndex((one) => one === undefined);
      const from = free < 0 ? row.length : free;
      const lines = linesIn(cell, lookWithin(cell, around)).map(({ runs }) => runs);
      for (const covered of rows.slice(at, at + Math.min(cell.rowSpan || 1, WIDEST))) {
        for (let next = 0; next < Math.min(cell.colSpan, WIDEST); next += 1) {
          covered[from + next] = covered === row && next === 0 ? joined(lines, '\n') : [];
        }
      }
    }
  }
  const longest = Math.max(0, ...rows.map(({ length }) => length));
  return rows.map((row) => Array.from({ length: longest }, (_, column) => row[column] ?? []));
}

function lookWithin(element: HTMLElement, around: Around): Around {
  const { tagName, style: css } = element;
  const marks = new Set(around.marks);
  const own = MARKS[tagName];
  if (own) marks.add(own);
  // Programs also say it in words of their own, or take back what an element says.
  const say = (mark: TextMark, isOn: boolean) => (isOn ? marks.add(mark) : marks.delete(mark));
  if (css.fontWeight) say('bold', css.fontWeight === 'bold' || Number(css.fontWeight) >= 600);
  if (css.fontStyle) say('italic', css.fontStyle === 'italic');
  const style = STYLES[tagName] ?? around.style;
  // Headings are bold by themselves.
  if (style?.startsWith('Heading')) marks.delete('bold');
  const isList = tagName === 'UL' || tagName === 'OL';
  const isHeading = /^H[1-6]$/.test(tagName);
  const isOwn = around.isOwn === true || element.hasAttribute(OWN);
  const named = (isOwn && element.dataset['style']) || style;
  // So are their letters as their style says.
  const look = { ...(!isHeading && { ...around.look, ...lookOf(element, isOwn) }) };
  const align = ALIGNMENTS.get(css.textAlign || (element.getAttribute('align') ?? ''));
  const href = tagName === 'A' ? element.getAttribute('href') : around.href;
  return {
    ...around,
    marks,
    look,
    isOwn,
    ...(named && { style: named }),
    ...(align && { align }),
    ...(href && { href }),
    ...(isList && { list: tagName === 'OL' ? 'number' : 'bullet', level: around.level + 1 }),
    ...((tagName === 'PRE' || css.whiteSpace.startsWith('pre') || isOwn) && { keepsSpaces: true }),
  };
}

const ALIGNMENTS = new Map(
  (['left', 'center', 'right', 'justify'] as const).map((align) => [String(align), align]),
);

/** Colour and size; fonts and markers only of what was copied here, which has them for a reason. */
function lookOf(element: HTMLElement, isOwn: boolean): Record<string, string> {
  const { style: css, dataset } = element;
  const fill = colourOf(css.color || (element.getAttribute('color') ?? ''));
  const [, size, unit] = /^([\d.]+)(px|pt)$/.exec(css.fontSize) ?? [];
  const family = css.fontFamily.replaceAll(/["']/g, '');
  return {
    ...(fill && { fill }),
    ...(size && { fontSize: String(Number(size) * (unit === 'pt' ? 4 / 3 : 1)) }),
    ...(isOwn && family && { fontFamily: family }),
    ...(isOwn && dataset['highlight'] && { highlight: dataset['highlight'] }),
  };
}

/** Six digits. Nothing for the light grey of dark pages, which nobody could read on paper. */
function colourOf(css: string): string | undefined {
  const context = css && document.createElement('canvas').getContext('2d');
  if (!context) return undefined;
  // What is no colour leaves the one before.
  context.fillStyle = '#ffffff';
  context.fillStyle = css;
  const digits = /^#([\da-f]{6})$/.exec(context.fillStyle)?.[1];
  const parts = digits?.match(/../g)?.map((part) => Number.parseInt(part, 16)) ?? [];
  return Math.min(...parts) > 170 ? undefined : digits;
}
