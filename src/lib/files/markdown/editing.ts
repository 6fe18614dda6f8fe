import { Editor, Extension, type EditorOptions } from '@tiptap/core';
import { CharacterCount, Focus, Placeholder } from '@tiptap/extensions';
import { Slice } from '@tiptap/pm/model';
import { Plugin } from '@tiptap/pm/state';
import type { ImageBase } from '../imageSource.ts';
import { blockIndexForLine, blockLineRanges, frontMatterLineCount } from './blockLines.ts';
import { blockTarget, markBlock } from './blockTarget.ts';
import { codeColours } from './codeColours.ts';
import { markdownNodes, type DrawPicture } from './nodes.ts';
import { markdownReader } from './readMarkdown.ts';
import { slashMenu, type SlashItem, type SlashState } from './slashMenu.ts';
import { tableBoundary, withBoundaries } from './tableBoundary.ts';

export interface MarkdownEditingOptions {
  /** Where the text stands whose pictures are drawn. */
  imageBase(): ImageBase;
  placeholder: string;
  slash: SlashState;
  slashCommands(query: string): readonly SlashItem[];
  drawPicture: DrawPicture;
  taskLabel(task: string): string;
  onDirty?(): void;
}
