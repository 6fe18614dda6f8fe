import type { Node } from '@tiptap/pm/model';
import { TableMap } from '@tiptap/pm/tables';
import { Transform } from '@tiptap/pm/transform';
import { defaultMarkdownSerializer, MarkdownSerializer } from 'prosemirror-markdown';

/** Each block as it is written after those before it. */
export function writeBlocks(blocks: readonly Node[], look?: Look): string[] {
  const write = blockWriter(blocks, look);
  return blocks.map((_, index) => write(index));
}

/**
 * The same for those that are asked for. Without the look of lists, blocks that say the same are written the same.
 */
export function blockWriter(blocks: readonly Node[], look: Look = 'own') {
  let last = '';
  const markers = blocks.map(({ attrs }) => {
    // Two lists with the same marks would be read as one.
    const marker = String(attrs['marker'] ?? '');
    last = marker !== '' && marker === last ? (OTHER_MARKERS[marker] ?? marker) : marker;
    return last;
  });
  return (index: number): string => {
    const block = blocks[index];
    return block ? writeBlock(block, markers[index] ?? '', look).join('\n') : '';
  };
}

/** Whether blank lines stand between the items of a list as it says itself, or never. */
type Look = 'own' | 'tight';

/** Nobody can write an empty paragraph in markdown, and nobody misses it. */
export function isEmptyLine({ type, children, textContent }: Node): boolean {
  const isBlank = children.every((node) => node.isText || node.type.name === 'hardBreak');
  return type.name === 'paragraph' && isBlank && /^ *$/.test(textContent);
}

const OTHER_MARKERS: Readonly<Record<string, string>> = {
  '-': '*',
  '*': '-',
  '+': '-',
  '.': ')',
  ')': '.',
};

function writeBlock(block: Node, marker: string, look: Look): string[] {
  switch (block.type.name) {
    case 'heading': {
      const words = inline(block).replaceAll('\n', ' ').trim();
      return [
        `${'#'.repeat(Number(block.attrs['level']))} ${words}`
          .trimEnd()
          .replace(/(\s)(#+)$/, '$1\\$2'),
      ];
    }
    case 'blockquote':
      return within(block, false, look).map((line) => `> ${line}`.trimEnd());
    case 'bulletList':
    case 'orderedList':
    case 'taskList':
      return writeList(block, marker, look);
    case 'codeBlock':
      return writeCode(block);
    case 'horizontalRule':
      return ['---'];
    case 'table':
      return writeTable(block);
    default:
      return inline(block).split('\n').map(writeLine);
  }
}

/** The lines of blocks that stand in another one. */
function within({ children }: Node, tight: boolean, look: Look): string[] {
  return writeBlocks(children, look).flatMap((text, index) => {
    const joins = tight && !WORDS.has(children[index]?.type.name ?? '');
    return index === 0 || joins ? text.split('\n') : ['', ...text.split('\n')];
  });
}

const WORDS = new Set(['paragraph', 'image']);

function writeList(list: Node, marker: string, look: Look): string[] {
  const { start } = list.attrs;
  const tight = look === 'tight' || Boolean(list.attrs['tight']);
  return list.children.flatMap((item, index) => {
    const sign =
      list.type.name === 'orderedList' ? `${Number(start) + index}${marker} ` : `${marker} `;
    const { checked } = item.attrs;
    const box = typeof checked === 'boolean' ? (checked ? '[x] ' : '[ ] ') : '';
    // "- # Title" begins with a paragraph that nobody wrote.
    const [first, second] = item.children;
    const content =
      second && first?.childCount === 0 ? item.copy(item.content.cut(first.nodeSize)) : item;
    const lines = within(content, tight, look).map((line, at) =>
      (at === 0 ? sign + box + line : ' '.repeat(sign.length) + line).trimEnd(),
    );
    return index === 0 || tight ? lines : ['', ...lines];
  });
}

function writeCode(block: Node): string[] {
  const code = block.textContent;
  const ticks = Math.max(2, ...(code.match(/`+/g) ?? []).map(({ length }) => length));
  const fence = '`'.repeat(ticks + 1);
  return [`${fence}${block.attrs['language'] ?? ''}`, ...code.split('\n'), fence];
}

/** Of a cell that takes several places, the others stay empty. */
function writeTable(table: Node): string[] {
  const { width, height, map } = TableMap.get(table);
  const row = (cells: readonly string[]) => `| ${cells.join(' | ')} |`;
  const rows = Array.from({ length: height }, (_, y) =>
    row(
      map.slice(y * width, (y + 1) * width).map((place, x) => {
        // A row that is too short has nothing there.
        const isFirst = place > 0 && map.indexOf(place) === y * width + x;
        return isFirst ? writeCell(table.nodeAt(place)) : '';
      }),
    ),
  );
  const signs = map.slice(0, width).map((place) => {
    return ALIGNMENTS[String(table.nodeAt(place)?.attrs['align'])] ?? '---';
  });
  return rows.toSpliced(1, 0, row(signs));
}

const ALIGNMENTS: Readonly<Record<string, string>> = { left: ':--', center: ':-:', right: '--:' };

function writeCell(cell: Node | null): string {
  const lines = cell?.children.flatMap((paragraph) => inline(paragraph).split('\n')) ?? [];
  return lines.join('<br>').trim().replaceAll('|', '\\|');
}

/** Keeps words from being read as the start of another block. */
function writeLine(line: string, index: number, { length }: { length: number }): string {
  const words = line.trim();
  // An empty line would end the paragraph.
  if (words === '' && index < length - 1) return '\\';
  if (/^(?:#{1,6}(?:\s|$)|>|[-+](?:\s|$)|=+$|[|:\s-]*-[|:\s-]*$)/.test(words)) return `\\${words}`;
  return words.replace(/^(\d{1,9})([.)])(?=\s|$)/, '$1\\$2');
}

const { marks, nodes } = defaultMarkdownSerializer;
const words: (typeof nodes)[string] = (state, node) => state.renderInline(node, false);
const emphasis = (sign: string) => ({
  open: sign,
  close: sign,
  mixable: true,
  expelEnclosingWhitespace: true,
});

const serializer = new MarkdownSerializer(
  {
    ...nodes,
    paragraph: words,
    heading: words,
    inlineImage: (...image) => nodes['image']?.(...image),
    hardBreak: (state, node, parent, index) => {
      if (parent.children.slice(index).some(({ type }) => type !== node.type)) state.write('\n');
    },
  },
  {
    ...marks,
    bold: emphasis('**'),
    italic: emphasis('*'),
    strike: emphasis('~~'),
    highlight: emphasis('=='),
  },
  // "&amp;" typed as words would be read as "&", and "<a@b.c>" as a link.
  { hardBreakNodeName: 'hardBreak', escapeExtraCharacters: /&(?=#?\w+;)|<(?=[\w.+-]+[:@])/g },
);

/** The words of a block, or a picture, with their marks. */
function inline(block: Node): string {
  const words = block.isTextblock ? withoutTornMarks(block) : block;
  return serializer.serialize(block.type.schema.topNodeType.create(null, words));
}

const EMPHASIS = new Set(['bold', 'italic', 'strike', 'highlight']);

/** In "so**:**" the stars would be read as words: where a mark parts a sign from a letter, it goes without the sign. */
function withoutTornMarks(block: Node): Node {
  const change = new Transform(block);
  // Code is seen as the ticks around it.
  const text = block.children
    .map((node) => (isCode(node) ? '`'.repeat(node.nodeSize) : (node.text ?? ' ')))
    .join('');
  block.forEach((node, from, index) => {
    const to = from + node.nodeSize;
    const words = text.slice(from, to);
    for (const mark of node.marks.filter(({ type }) => EMPHASIS.has(type.name))) {
      const isIn = (at: number) => mark.isInSet(block.maybeChild(at)?.marks ?? []);
      if (!isIn(index - 1) && LETTER.test(text.charAt(from - 1))) {
        change.removeMark(from, from + (/^[\p{P}\p{S}]*/u.exec(words)?.[0].length ?? 0), mark);
      }
      if (!isIn(index + 1) && LETTER.test(text.charAt(to))) {
        change.removeMark(to - (/[\p{P}\p{S}]*$/u.exec(words)?.[0].length ?? 0), to, mark);
      }
    }
  });
  return change.doc;
}

const isCode = ({ marks }: Node) => marks.some(({ type }) => type.name === 'code');

const LETTER = /[\p{L}\p{N}]/u;
