import type { Editor } from '@tiptap/core';
import { blockIndexForLine, blockLineRanges, frontMatterLineCount } from './blockLines.ts';
import { markBlock } from './blockTarget.ts';
import { frontMatterOf } from './sourceText.ts';
import { isEmptyLine } from './writeBlock.ts';

/** Marks the block that holds a line of the text, and brings it into view. */
export function showLine(editor: Editor, text: string, line: number): void {
  const words = text.replace(/^\uFEFF/, '');
  const ranges = blockLineRanges(words.slice(frontMatterOf(words).length));
  const wanted = blockIndexForLine(ranges, line - frontMatterLineCount(words));
  const { doc } = editor.state;
  // The lines around tables stand in no text.
  const block = doc.children.filter((node) => !isEmptyLine(node))[wanted];
  if (!block) return;
  const index = doc.children.indexOf(block);
  markBlock(editor, index);
  const shown = editor.view.nodeDOM(doc.resolve(0).posAtIndex(index));
  if (shown instanceof Element) shown.scrollIntoView({ block: 'center' });
}
