import { Schema, type AttributeSpec, type Node, type NodeSpec } from '@tiptap/pm/model';
import { copiedRule, listRule, pictureRule, tableRule } from './pastedBlocks.ts';

// What the editor of lessons writes in: sections with their blocks. Blocks with text are written in where they stand; all others are
// one piece, with an editor of their own.

const usual = (value: unknown): AttributeSpec => ({ default: value });

/**
 * What every block carries beside its text. `nodeId` is how the room, comments and agents name it; `more` has what its file
 * says besides.
 */
const BLOCK = { nodeId: usual(''), variant: usual(null), props: usual({}), more: usual(null) };

/** By this, styles and controls know a block. */
const own = ({ attrs: { variant } }: Node) => ({
  class: 'fe-blk',
  ...(variant && { 'data-variant': String(variant) }),
});

const text = (name: string, tag: string, more: Partial<NodeSpec> = {}): NodeSpec => ({
  content: 'inline*',
  group: 'block',
  attrs: BLOCK,
  defining: true,
  parseDOM: [copiedRule(name), { tag }],
  toDOM: (node) => [tag, own(node), 0],
  ...more,
});

const piece = (name: string, tag: string, more: Partial<NodeSpec> = {}): NodeSpec => ({
  group: 'block',
  atom: true,
  selectable: true,
  attrs: BLOCK,
  parseDOM: [copiedRule(name)],
  toDOM: () => [tag],
  ...more,
});

export const lessonSchema = new Schema({
  nodes: {
    doc: { content: 'section+' },
    section: {
      content: 'block+',
      isolating: true,
      attrs: {
        id: usual(''),
        title: usual(''),
        kind: usual('content'),
        subtitle: usual(null),
        part: usual(null),
      },
      parseDOM: [{ tag: 'section' }],
      toDOM: ({ attrs: { id } }) => ['section', { 'data-section': String(id) }, 0],
    },
    paragraph: text('paragraph', 'p'),
    /** Learners see its words as they are, so they take no looks. */
    heading: text('heading', 'h2', {
      content: 'text*',
      marks: 'added deleted',
      attrs: { ...BLOCK, level: usual(2) },
      parseDOM: [
        copiedRule('heading'),
        // Pasted ones are as high as those of the notation, whose first one is the lesson's own title.
        ...[1, 2, 3, 4, 5, 6].map((level) => {
          const own = Math.min(4, Math.max(2, level));
          return { tag: `h${level}`, attrs: { level: own, variant: `h${own}` } };
        }),
      ],
      toDOM: (node) => [`h${Number(node.attrs['level'])}`, own(node), 0],
    }),
    quote: text('quote', 'blockquote'),
    callout: text('callout', 'aside', {
      attrs: { ...BLOCK, kind: usual('info') },
      toDOM: (node) => ['aside', { ...own(node), 'data-kind': String(node.attrs['kind']) }, 0],
    }),
    code_block: text('code_block', 'pre', {
      content: 'text*',
      marks: 'added deleted',
      code: true,
      attrs: { ...BLOCK, language: usual('text') },
      parseDOM: [
        { ...copiedRule('code_block'), preserveWhitespace: 'full' },
        { tag: 'pre', preserveWhitespace: 'full' },
      ],
      toDOM: (node) => ['pre', own(node), ['code', 0]],
    }),
    image: piece('image', 'figure', { parseDOM: [copiedRule('image'), pictureRule] }),
    divider: piece('divider', 'hr', { parseDOM: [copiedRule('divider'), { tag: 'hr' }] }),
    interactive: piece('interactive', 'div', {
      attrs: { ...BLOCK, blockType: usual('') },
      parseDOM: [copiedRule('interactive'), listRule, tableRule],
    }),
    text: { group: 'inline' },
    line_break: {
      inline: true,
      group: 'inline',
      selectable: false,
      parseDOM: [{ tag: 'br' }],
      toDOM: () => ['br'],
      leafText: () => '\n',
    },
  },
  // From the outermost to the innermost, as the notation has them.
  marks: {
    // Changes that wait for a decision. They come from the room alone.
    added: { attrs: { by: {} }, inclusive: false, excludes: '', toDOM: () => ['ins', 0] },
    deleted: { attrs: { by: {} }, inclusive: false, excludes: '', toDOM: () => ['del', 0] },
    link: {
      attrs: { href: {} },
      inclusive: false,
      parseDOM: [{ tag: 'a[href]', getAttrs: (link) => ({ href: link.getAttribute('href') }) }],
      toDOM: ({ attrs: { href } }) => ['a', { href: String(href) }, 0],
    },
    /** "#rrggbb", or the name of a colour of the theme. */
    colour: {
      attrs: { colour: {} },
      parseDOM: [
        { tag: 'span[data-c]', getAttrs: (span) => ({ colour: span.getAttribute('data-c') }) },
        { tag: 'span[data-hex]', getAttrs: (span) => ({ colour: span.getAttribute('data-hex') }) },
      ],
      toDOM: ({ attrs }) => {
        const colour = String(attrs['colour']);
        return colour.startsWith('#')
          ? ['span', { 'data-hex': colour, style: `color:${colour}` }, 0]
          : ['span', { 'data-c': colour }, 0];
      },
    },
    italic: {
      parseDOM: [{ tag: 'em' }, { tag: 'i' }, { style: 'font-style=italic' }],
      toDOM: () => ['em', 0],
    },
    bold: {
      parseDOM: [
        { tag: 'strong' },
        { tag: 'b' },
        { style: 'font-weight', getAttrs: (weight) => /^(bold|[6-9]\d\d)$/.test(weight) && null },
      ],
      toDOM: () => ['strong', 0],
    },
    code: { parseDOM: [{ tag: 'code' }], toDOM: () => ['code', 0] },
  },
});
