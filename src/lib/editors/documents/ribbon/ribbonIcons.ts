import type { IconSource } from '@dovrane/ui/glyphs/icon.ts';
import { crop, fill, outline, rotate, ruler, zoomIn } from '@dovrane/ui/icons/editor.ts';
import * as format from '@dovrane/ui/icons/format.ts';
import * as roles from '@dovrane/ui/icons/roles.ts';

/** By the ids of acts. */
export const ACT_ICONS: Readonly<Record<string, IconSource>> = {
  undo: roles.undo,
  redo: roles.redo,
  bold: format.bold,
  italic: format.italic,
  underline: format.underline,
  strike: format.strike,
  shrink: roles.remove,
  grow: roles.create,
  alignStart: format.alignStart,
  alignCenter: format.alignCenter,
  alignEnd: format.alignEnd,
  alignJustify: format.alignJustify,
  bulletList: format.bulletList,
  numberedList: format.numberedList,
  indentLess: format.indentLess,
  indentMore: format.indentMore,
  table: format.table,
  link: format.link,
  footnote: format.footnote,
  clear: format.clear,
  track: roles.review,
  search: roles.search,
  markup: roles.show,
  marks: format.paragraph,
  changePrevious: roles.moveUp,
  changeNext: roles.moveDown,
  accept: roles.checked,
  reject: roles.close,
  commentNew: roles.comment,
  commentPrevious: roles.back,
  commentNext: roles.next,
  commentDelete: roles.delete,
  commentsPane: roles.discussion,
  pageSetup: roles.settings,
  findPrevious: roles.back,
  findNext: roles.next,
  navigationPane: roles.viewList,
  pageColumns: roles.viewGrid,
  rulers: ruler,
};

/** By the glyphs of menus. */
export const MENU_ICONS: Readonly<Record<string, IconSource>> = {
  textColour: format.textColour,
  highlight: format.highlight,
  more: format.font,
  clipboard: roles.copy,
  allChanges: roles.more,
  lineSpacing: format.lineSpacing,
  pageSize: format.pageSize,
  shading: fill,
  borders: outline,
  margins: crop,
  orientation: rotate,
  zoom: zoomIn,
};
