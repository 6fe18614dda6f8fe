import { Lexer, Marked, type MarkedToken, type Token, type Tokens } from 'marked';
import { unescape } from '@dovrane/engines/office/xmlEscapes.ts';
import type { Block, Look, Piece, Words } from './blocks.ts';

/** Footnotes by their labels, as markdown. */
type Notes = ReadonlyMap<string, string>;

/** "[^1]: text", which may run on over several lines. */
const NOTE = /^\[\^([^\]\s]+)\]:[ \t]*(.+(?:\n(?!\s*\n|\[\^).+)*)(?:\n+|$)/;
const MARK = /\[\^([^\]\s]+)\]/;

/** Reads markdown with footnotes. The main headings are those with two signs, as below a title. */
export function readBlocks(markdown: string): Block[] {
  const notes = new Map<string, string>();
  const reader = new Marked({
    extensions: [
      {
        name: 'note',
        level: 'block',
        start: (text) => text.match(/^\[\^/m)?.index,
        tokenizer(text) {
          const [raw, label = '', note = ''] = NOTE.exec(text) ?? [];
          if (raw === undefined) return undefined;
          notes.set(label, note);
          return { type: 'space', raw };
        },
      },
    ],
  });
  return blocksOf(reader.lexer(markdown), notes);
}

/** The extension above makes no kind of token of its own. */
const known = (tokens: readonly Token[]) => tokens as readonly MarkedToken[];

function blocksOf(tokens: readonly Token[], notes: Notes): Block[] {
  return known(tokens).flatMap((token): Block[] => {
    switch (token.type) {
      case 'heading': {
        const words = wordsOf(token.tokens, notes);
        return [{ kind: 'heading', level: Math.max(1, token.depth - 1), words }];
      }
      case 'paragraph':
        return paragraphsOf(token.tokens, notes);
      case 'text':
        return paragraphsOf(token.tokens ?? [token], notes);
      case 'html':
        return paragraphsOf([token], notes);
      case 'blockquote':
        return [{ kind: 'quote', inside: blocksOf(token.tokens, notes) }];
      case 'code':
        return [{ kind: 'code', text: token.text }];
      case 'list': {
        const { ordered, start, items } = token;
        const inside = items.map((item) => itemOf(item, notes));
        return [{ kind: 'list', start: ordered ? Number(start) : undefined, items: inside }];
      }
      case 'table': {
        const rows = [token.header, ...token.rows].map((row) =>
          row.map((cell) => wordsOf(cell.tokens, notes)),
        );
        return [{ kind: 'table', columns: token.align.map((side) => side ?? 'left'), rows }];
      }
      default:
        // Lines across the page part what headings part already.
        return [];
    }
  });
}

/** Pictures stand on their own, below the words that they stood in. */
function paragraphsOf(tokens: readonly Token[], notes: Notes): Block[] {
  const isPicture = (token: MarkedToken) => token.type === 'image';
  const words = wordsOf(
    known(tokens).filter((token) => !isPicture(token)),
    notes,
  );
  const hasWords = words.some((piece) => 'note' in piece || piece.text.trim() !== '');
  return [
    ...(hasWords ? [{ kind: 'paragraph' as const, words }] : []),
    ...known(tokens).flatMap((token) =>
      token.type === 'image'
        ? {
            kind: 'picture' as const,
            path: pathOf(token.href),
            alt: token.text,
            caption: token.title ?? '',
          }
        : [],
    ),
  ];
}

/** Markdown writes a blank in a path as "%20". */
function pathOf(address: string): string {
  try {
    return decodeURIComponent(address);
  } catch {
    // Such as "100%.png", which is meant as it stands.
    return address;
  }
}

function itemOf({ task, checked, tokens }: Tokens.ListItem, notes: Notes): Block[] {
  const blocks = blocksOf(tokens, notes);
  const [first, ...rest] = blocks;
  if (!task || first?.kind !== 'paragraph') return blocks;
  return [{ ...first, words: [{ text: checked ? '☑ ' : '☐ ' }, ...first.words] }, ...rest];
}

function wordsOf(tokens: readonly Token[], notes: Notes, look: Look = {}): Words {
  return known(tokens).flatMap((token): Words => {
    switch (token.type) {
      case 'strong':
        return wordsOf(token.tokens, notes, { ...look, bold: true });
      case 'em':
        return wordsOf(token.tokens, notes, { ...look, italic: true });
      case 'del':
        return wordsOf(token.tokens, notes, { ...look, struck: true });
      case 'link':
        return wordsOf(token.tokens, notes, { ...look, ...linkTo(unescape(token.href)) });
      case 'codespan':
        return [{ ...look, code: true, text: token.text }];
      case 'br':
        return [{ text: '\n' }];
      case 'html':
        return [{ ...look, text: /^<br\s*\/?>$/i.test(token.raw.trim()) ? '\n' : token.raw }];
      case 'image':
      case 'escape':
        return [{ ...look, text: token.text }];
      case 'text':
        return withNotes(token.text, notes, look);
      default:
        return [];
    }
  });
}

/** Other addresses mean nothing outside of the conversation, or are no addresses. */
const linkTo = (href: string): Look => (/^(https?:\/\/|mailto:)/i.test(href) ? { href } : {});

/** Lines of the source run on in one paragraph. Every second part of the split text is the label of a footnote. */
function withNotes(text: string, notes: Notes, look: Look): Piece[] {
  return text.split(MARK).flatMap((part, at): Piece[] => {
    if (at % 2 === 0) {
      return part === '' ? [] : [{ ...look, text: unescape(part).replaceAll('\n', ' ') }];
    }
    const note = notes.get(part);
    if (note === undefined) return [{ ...look, text: `[^${part}]` }];
    return [{ note: wordsOf(Lexer.lexInline(note), new Map()) }];
  });
}
