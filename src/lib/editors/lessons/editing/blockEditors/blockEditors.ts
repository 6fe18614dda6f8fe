import type { BlockJson } from '@dovrane/engines/lessons/together/flow.ts';
import type { Component } from 'svelte';
import type { BlockEditorContext } from './blockEditorContext.ts';
import { editors as checks } from './checks/index.ts';
import { editors as data } from './data/index.ts';
import { editors as media } from './media/index.ts';
import { editors as layouts } from './layouts/index.ts';
import { editors as structure } from './structure/index.ts';
import TextsEditor from './TextsEditor.svelte';

export interface BlockEditorProps {
  block: BlockJson;
  ctx: BlockEditorContext;
  /** It stands on a dark ground. */
  darken?: boolean;
}

export type BlockEditor = Component<BlockEditorProps>;

/** Each kind of block with its editor. */
export const BLOCK_EDITORS: Readonly<Record<string, BlockEditor>> = {
  ...structure,
  ...layouts,
  ...checks,
  ...media,
  ...data,
};

/** Blocks of tomorrow, too, have texts that one can write. */
export const editorOf = (type: string): BlockEditor =>
  (Object.hasOwn(BLOCK_EDITORS, type) && BLOCK_EDITORS[type]) || TextsEditor;

/** What learners answer is set apart from what they read. */
export const KNOWLEDGE_CHECK_FRAME_TYPES: ReadonlySet<string> = new Set([
  'mcq',
  'quiz',
  'sorting',
  'fill_blank',
  'matching',
]);
