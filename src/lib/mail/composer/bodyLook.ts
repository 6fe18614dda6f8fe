import type { Editor } from '@tiptap/core';

const NAMES = {
  bold: 'bold',
  italic: 'italic',
  underline: 'underline',
  bulletList: 'bulletList',
  numberedList: 'orderedList',
  quote: 'blockquote',
  link: 'link',
} as const;

/** How the words look that are selected. */
export type BodyLook = Readonly<Record<keyof typeof NAMES, boolean>>;

export const bodyLook = (editor: Editor): BodyLook => ({
  bold: editor.isActive(NAMES.bold),
  italic: editor.isActive(NAMES.italic),
  underline: editor.isActive(NAMES.underline),
  bulletList: editor.isActive(NAMES.bulletList),
  numberedList: editor.isActive(NAMES.numberedList),
  quote: editor.isActive(NAMES.quote),
  link: editor.isActive(NAMES.link),
});
