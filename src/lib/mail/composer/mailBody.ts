import { Editor } from '@tiptap/core';
import { Table, TableCell, TableHeader, TableRow } from '@tiptap/extension-table';
import { Placeholder } from '@tiptap/extensions';
import type { Node } from '@tiptap/pm/model';
import { StarterKit } from '@tiptap/starter-kit';

interface BodyOptions {
  element: HTMLElement;
  html: string;
  label: string;
  placeholder: string;
  onUpdate(): void;
  /** After each change of the text or of what is selected. */
  onTransaction(): void;
  /** Pictures and other files that were pasted. */
  takeFiles(files: readonly File[]): void;
}

/** Edits the body of a mail. Styles stand at the elements: mail programs read no others. */
export function openMailBody({ element, html, label, placeholder, takeFiles, ...on }: BodyOptions) {
  const cell = { HTMLAttributes: { style: 'border:1px solid #ccc;padding:4px 8px' } };
  return new Editor({
    onUpdate: () => on.onUpdate(),
    onTransaction({ transaction }) {
      // It loses the focus also while the page takes it away, where nothing more is to be drawn.
      if (!transaction.getMeta('blur')) on.onTransaction();
    },
    element,
    content: readable(html),
    extensions: [
      StarterKit.configure({
        dropcursor: { color: 'var(--accent)', width: 2 },
        link: { openOnClick: false, HTMLAttributes: { target: null, rel: null } },
        trailingNode: false,
      }),
      Table.configure({ HTMLAttributes: { style: 'border-collapse:collapse' } }),
      TableRow,
      TableHeader.configure(cell),
      TableCell.configure(cell),
      Placeholder.configure({ placeholder }),
    ],
    editorProps: {
      attributes: {
        class: 'mail-body',
        role: 'textbox',
        'aria-multiline': 'true',
        'aria-label': label,
      },
      // The editor would keep Escape to itself, which closes what the text stands in.
      handleDOMEvents: { keydown: (_view, { key }) => key === 'Escape' },
      handlePaste(_view, { clipboardData }) {
        const files = [...(clipboardData?.files ?? [])];
        // Words from an office program come with a picture of themselves.
        if (files.length === 0 || clipboardData?.types.includes('text/plain')) return false;
        takeFiles(files);
        return true;
      },
    },
  });
}

/** Shows another text, which nobody has written here. */
export function showBody(editor: Editor, html: string): void {
  editor.commands.setContent(readable(html), { emitUpdate: false });
}

/** An empty paragraph has no height in mail programs, unless something stands in it. */
export const bodyHtml = (editor: Editor) =>
  editor.isEmpty ? '' : editor.getHTML().replaceAll('<p></p>', '<p><br></p>');

const readable = (html: string) => html.replaceAll(/<p><br\s*\/?><\/p>/g, '<p></p>');

/** The same for whoever reads mails as plain text. */
export const bodyText = (editor: Editor) => blocksIn(editor.state.doc);

const blocksIn = (node: Node, between = '\n\n') =>
  node.children
    .map(blockText)
    .filter((text) => text.trim() !== '')
    .join(between);

function blockText(node: Node): string {
  switch (node.type.name) {
    case 'bulletList':
      return node.children.map((item) => hanging('- ', blocksIn(item, '\n'))).join('\n');
    case 'orderedList': {
      const first = Number(node.attrs['start'] ?? 1);
      return node.children
        .map((item, at) => hanging(`${first + at}. `, blocksIn(item, '\n')))
        .join('\n');
    }
    case 'blockquote':
      return blocksIn(node).replaceAll(/^/gm, '> ');
    case 'table':
      return node.children
        .map((row) => row.children.map((one) => blocksIn(one, ' ')).join('\t'))
        .join('\n');
    case 'horizontalRule':
      return '---';
    default:
      return wordsIn(node);
  }
}

/** Further lines stand under the first word. */
const hanging = (sign: string, text: string) =>
  sign + text.replaceAll('\n', `\n${' '.repeat(sign.length)}`);

/** Links say where they lead, unless their words do. */
function wordsIn({ children }: Node): string {
  let words = '';
  let linked = '';
  for (const [at, child] of children.entries()) {
    const text = child.type.name === 'hardBreak' ? '\n' : (child.text ?? '');
    const href = hrefOf(child);
    words += text;
    linked = href ? linked + text : '';
    const isEnd = href !== hrefOf(children[at + 1]);
    if (href && isEnd && !href.endsWith(linked)) words += ` <${href}>`;
    if (isEnd) linked = '';
  }
  return words;
}

function hrefOf(node: Node | undefined): string {
  const link = node?.marks.find(({ type }) => type.name === 'link');
  return String(link?.attrs['href'] ?? '');
}
