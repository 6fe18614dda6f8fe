export { default as BeforeAfter } from './BeforeAfter.svelte';
export { default as ChangeRow } from './ChangeRow.svelte';
export { codeBreaks } from './codeBreaks.ts';
export {
  LIST_ZEBRA,
  TABLE_BODY_ROW,
  TABLE_HEAD_HEIGHT,
  TABLE_HEAD_RULE,
  TABLE_HEAD_TEXT,
  TEXT_TABLE,
  TEXT_TABLE_CELL,
  TEXT_TABLE_CODE,
  TEXT_TABLE_CODE_PIECE,
  TEXT_TABLE_HEAD_CELL,
} from './textTable.ts';
