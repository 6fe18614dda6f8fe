import type { Node } from '@tiptap/pm/model';
import { EditorState, NodeSelection, type Plugin, type Transaction } from '@tiptap/pm/state';
import { EditorView, type NodeViewConstructor } from '@tiptap/pm/view';
import { FROM_ROOM } from '../live/alignDoc.ts';
import { AtomBlockView, type BlockContext } from './atomBlockView.ts';
import { copiedBlocks } from '../view/copiedBlocks.ts';
import { editorKeys, type Steps } from '../view/editorKeys.ts';
import { emptyBlocks } from '../view/emptyBlocks.ts';
import { fieldSelection } from './fieldSelection.ts';
import { fieldSteps } from './fieldSteps.ts';
import { mediaFiles, type UploadImage } from '../view/mediaFiles.ts';
import { keepNodeIds } from '../document/nodeIds.ts';
import { pieceKeys } from './pieceKeys.ts';
import type { SlashEntry } from '../view/slashMenu.svelte.ts';
import { slashPlugin } from '../view/slashPlugin.ts';
import { typingRules } from '../view/typingRules.ts';

export interface FlowEditorOptions {
  context: BlockContext;
  steps: Steps;
  /** For assistive technology. */
  label: string;
  placeholderOf: (type: string) => string | undefined;
  slashEntries: (query: string) => readonly SlashEntry[];
  sectionView?: NodeViewConstructor;
  /** What stands around blocks. */
  controls?: readonly Plugin[];
  uploadImage?: UploadImage | undefined;
  onFailure: (message: string) => void;
  canWrite: () => boolean;
  /** After each change of the lesson that was made here. */
  onChange: (before: Node, now: Node) => void;
  /** After whatever happens. */
  onUpdate?: (view: EditorView, transaction: Transaction) => void;
}

export function createFlowEditorView(
  mount: HTMLElement,
  doc: Node,
  options: FlowEditorOptions,
): EditorView {
  const { context, uploadImage, sectionView, controls = [], onUpdate } = options;
  const atom: NodeViewConstructor = (node, own, placeOf) =>
    new AtomBlockView(node, own, placeOf, context);
  const view = new EditorView(mount, {
    state: EditorState.create({
      doc,
      plugins: [
        slashPlugin(options.slashEntries),
        pieceKeys,
        ...editorKeys(options.steps),
        typingRules,
        emptyBlocks(options.placeholderOf),
        copiedBlocks,
        fieldSelection,
        fieldSteps(options.steps),
        ...(uploadImage ? [mediaFiles(uploadImage, options.onFailure)] : []),
        ...controls,
        keepNodeIds,
      ],
    }),
    attributes: () => ({
      class: 'fe-writing',
      role: 'textbox',
      'aria-multiline': 'true',
      'aria-readonly': String(!options.canWrite()),
      'aria-label': options.label,
    }),
    nodeViews: {
      image: atom,
      divider: atom,
      interactive: atom,
      ...(sectionView && { section: sectionView }),
    },
    editable: options.canWrite,
    handleKeyPress: (editor, { key, ctrlKey, metaKey, altKey }) =>
      editor.state.selection instanceof NodeSelection &&
      [...key].length === 1 &&
      !ctrlKey &&
      !metaKey &&
      !altKey,
    // Typing never takes the place of a block.
    handleTextInput: ({ state }) => state.selection instanceof NodeSelection,
    dispatchTransaction(transaction) {
      const { doc: before } = view.state;
      view.updateState(view.state.apply(transaction));
      const now = view.state.doc;
      if (now !== before && !transaction.getMeta(FROM_ROOM)) options.onChange(before, now);
      onUpdate?.(view, transaction);
    },
  });
  return view;
}
