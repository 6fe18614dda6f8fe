export { default as CodeBlock } from './CodeBlock.svelte';
export { default as CodeEditor } from './CodeEditor.svelte';
export { default as CodeView } from './CodeView.svelte';
export { changedLines, diffLines, piecesOf, type DiffLine, type DiffPiece } from './diff.ts';
export { default as DiffView, type DiffLabels } from './DiffView.svelte';
export type {
  CodeEditorHandle,
  CodeEditorOptions,
  SharedText,
  TextEdit,
  TextPeer,
  TextPresence,
  TextSelection,
} from './editor.ts';
export type { CodeLabels } from './labels.ts';
export { escapeCodeText, linesOf, linesOfMarkup, linesOfText } from './lines.ts';
export { overflows, scrollReach } from './scrollReach.ts';
export { fetchDiffView } from './fetchDiffView.ts';
