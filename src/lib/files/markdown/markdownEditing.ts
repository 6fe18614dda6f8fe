import { Editor, Extension, type EditorOptions } from '@tiptap/core';
import { CharacterCount, Focus, Placeholder } from '@tiptap/extensions';
import { Fragment, Slice } from '@tiptap/pm/model';
import { Plugin } from '@tiptap/pm/state';
import type { ImageBase } from '../imageSource.ts';
import { blockIndexForLine, blockLineRanges, frontMatterLineCount } from './blockLines.ts';
import { blockTarget, markBlock } from './blockTarget.ts';
import { codeColours } from './codeColours.ts';
import { markdownNodes, type DrawPicture } from './nodes.ts';
import { markdownReader } from './readMarkdown.ts';
import { slashMenu, type SlashOptions, type SlashState } from './slashMenu.ts';
import { readSource } from './sourceText.ts';
import { tableBoundary, withBoundaries } from './tableBoundary.ts';

export interface MarkdownEditingOptions {
  /** Where the text stands whose pictures are shown. */
  imageBase(): ImageBase;
  placeholder: string;
  slash: SlashState;
  slashCommands: SlashOptions['commands'];
  drawPicture: DrawPicture;
  taskLabel(task: string): string;
}

type Passed =
  | 'element'
  | 'editorProps'
  | 'editable'
  | 'onUpdate'
  | 'onSelectionUpdate'
  | 'onTransaction'
  | 'onCreate';

export type MarkdownEditing = ReturnType<typeof createMarkdownEditing>;

/** What edits texts in markdown as they look. */
export function createMarkdownEditing(options: MarkdownEditingOptions) {
  const { imageBase, placeholder, slash, slashCommands, drawPicture: draw, taskLabel } = options;
  const extensions = [
    ...markdownNodes({ draw, taskLabel }),
    codeColours,
    Placeholder.configure({ placeholder }),
    CharacterCount,
    Focus.configure({ className: 'is-focused', mode: 'shallowest' }),
    slashMenu.configure({ state: slash, commands: slashCommands }),
    tableBoundary,
    blockTarget,
    pastedMarkdown,
  ];
  return {
    blockLineRanges,
    blockIndexForLine,
    frontMatterLineCount,
    markBlock,
    renderMarkdown: async (text: string) =>
      (await import('./renderMarkdown.ts')).renderMarkdown(text, imageBase),
    /** Makes an editor for a text; what the text has before its first block stays out of it. */
    buildEditor: ({
      content,
      ...passed
    }: { content: string } & Partial<Pick<EditorOptions, Passed>>) =>
      new Editor({
        ...passed,
        extensions,
        onBeforeCreate({ editor: { schema, options } }) {
          const nodes = readSource(content, markdownReader(schema)).blocks.map(({ node }) => node);
          const doc = schema.topNodeType.createAndFill(null, nodes);
          options.content = doc && withBoundaries(doc).toJSON();
        },
      }),
  };
}

/** Words that come as text are read as markdown, unless somebody pastes them plain. */
const pastedMarkdown = Extension.create({
  name: 'pastedMarkdown',
  addProseMirrorPlugins() {
    const { schema } = this.editor;
    const read = markdownReader(schema);
    return [
      new Plugin({
        props: {
          clipboardTextParser(text, _place, isPlain) {
            const { doc } = read(text);
            // A single paragraph goes on with the words around it.
            const open = doc.childCount === 1 && doc.firstChild?.type.name === 'paragraph' ? 1 : 0;
            if (!isPlain) return new Slice(doc.content, open, open);
            const lines = text.split(/\r\n?|\n/).map((line) => {
              const words = line === '' ? null : schema.text(line);
              return schema.nodes['paragraph']?.create(null, words) ?? [];
            });
            return new Slice(Fragment.from(lines.flat()), 1, 1);
          },
        },
      }),
    ];
  },
});
