import {
  Extension,
  Mark,
  markInputRule,
  markPasteRule,
  Node,
  type Extensions,
  type NodeViewRenderer,
} from '@tiptap/core';
import { Image } from '@tiptap/extension-image';
import { TaskItem, TaskList } from '@tiptap/extension-list';
import { Table, TableCell, TableHeader, TableRow } from '@tiptap/extension-table';
import { StarterKit } from '@tiptap/starter-kit';

/** What a text in markdown says of a picture. */
export interface WrittenPicture {
  src: string;
  alt: string;
  title: string;
}

export type DrawPicture = (picture: WrittenPicture) => HTMLElement;

/** Everything that a text in markdown can hold. Without `draw`, pictures are as they are written. */
export function markdownNodes({
  draw,
  taskLabel = () => '',
}: {
  draw?: DrawPicture;
  /** Names the box of a task. */
  taskLabel?: (task: string) => string;
} = {}): Extensions {
  return [
    kit.configure({
      heading: { levels: [1, 2, 3, 4, 5, 6] },
      codeBlock: { HTMLAttributes: { class: 'md-pre dark' } },
      dropcursor: { color: 'var(--accent)', width: 2 },
      link: {
        openOnClick: false,
        HTMLAttributes: { class: 'md-link' },
        // "plan.md" is a file, though there are hosts that end so.
        shouldAutoLink: (url) => /^(?:https?:\/\/|www\.)/i.test(url),
      },
      gapcursor: false,
      trailingNode: false,
      underline: false,
    }),
    listStyle,
    highlight,
    TaskList,
    TaskItem.configure({
      nested: true,
      a11y: { checkboxLabel: ({ firstChild }) => taskLabel(firstChild?.textContent ?? '') },
    }),
    picture('image', draw),
    // In the middle of a sentence a picture stays there, and so does the link that it may be.
    picture('inlineImage', draw),
    Table.configure({ HTMLAttributes: { class: 'md-table' }, allowTableNodeSelection: true }),
    TableRow,
    TableHeader.extend(WORDS_ONLY),
    TableCell.extend(WORDS_ONLY),
  ];
}

/** A cell has one line in the text. */
const WORDS_ONLY = { content: 'paragraph+' };

const kit = StarterKit.extend({
  addExtensions() {
    return (this.parent?.() ?? []).map((extension) => {
      // Code within a sentence may be a link or bold as well.
      if (extension.name === 'code' && extension instanceof Mark) {
        return extension.extend({ excludes: '', priority: 10 });
      }
      return extension.name === 'heading' && extension instanceof Node
        ? extension.extend({ addNodeView: () => drawHeading })
        : extension;
    });
  },
});

/** The outline gives headings their ids, which are no part of the text. */
const drawHeading: NodeViewRenderer = ({ node }) => {
  const dom = document.createElement(`h${node.attrs['level']}`);
  return {
    dom,
    contentDOM: dom,
    ignoreMutation: ({ type }) => type === 'attributes',
    update: (next) => next.hasMarkup(node.type, node.attrs),
  };
};

/** How a list is written, kept so that a further item looks like its neighbours. */
const listStyle = Extension.create({
  name: 'listStyle',
  addGlobalAttributes: () => [
    {
      types: ['bulletList', 'taskList'],
      attributes: { marker: { default: '-', rendered: false } },
    },
    { types: ['orderedList'], attributes: { marker: { default: '.', rendered: false } } },
    {
      types: ['bulletList', 'taskList', 'orderedList'],
      attributes: {
        tight: {
          default: true,
          parseHTML: (list) => list.dataset['loose'] === undefined,
          renderHTML: ({ tight }) => (tight ? {} : { 'data-loose': '' }),
        },
      },
    },
  ],
});

/** Written `==so==`. */
const highlight = Mark.create({
  name: 'highlight',
  parseHTML: () => [{ tag: 'mark' }],
  renderHTML: () => ['mark', { class: 'md-highlight' }, 0],
  addKeyboardShortcuts() {
    return { 'Mod-Shift-h': () => this.editor.commands.toggleMark(this.name) };
  },
  addInputRules() {
    return [markInputRule({ find: /(?:^|\s)(==([^=\s](?:[^=]*[^=\s])?)==)$/, type: this.type })];
  },
  addPasteRules() {
    return [markPasteRule({ find: /(?:^|\s)(==([^=\s](?:[^=]*[^=\s])?)==)/g, type: this.type })];
  },
});

function picture(name: 'image' | 'inlineImage', draw: DrawPicture | undefined) {
  return Image.extend({
    name,
    addNodeView() {
      if (!draw) return null;
      return ({ node: { attrs } }) => {
        const dom = draw({
          src: String(attrs['src'] ?? ''),
          alt: String(attrs['alt'] ?? ''),
          title: String(attrs['title'] ?? ''),
        });
        return { dom };
      };
    },
  }).configure({ inline: name === 'inlineImage', allowBase64: true });
}
