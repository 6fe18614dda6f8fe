import type { CaretController } from '@dovrane/engines/document/caret/caretController.ts';
import type { CaretState } from '@dovrane/engines/document/caret/caretState.ts';
import type { ParagraphRecord } from '@dovrane/engines/document/records.ts';

export interface Margins {
  top: number;
  bottom: number;
  left: number;
  right: number;
}

/** Where the lines of a paragraph begin and end, from the left edge of the page. */
export interface Indents {
  firstLine: number;
  indentLeft: number;
  indentRight: number;
}

/** In pixels of the page. */
export interface RulerData {
  width: number;
  height: number;
  margins: Margins;
  /** Of the paragraph that is written in. */
  indents: Indents | null;
}

export type RulerHandle = 'marginLeft' | 'marginRight' | keyof Indents;

export const PX_PER_CM = 96 / 2.54;
const TWIPS_PER_PX = 15;
/** What stays between the margins. */
const LEAST_TEXT = 96;

/** Of a page; with the indents of the paragraph that is written in, when it stands there. */
export function rulerOf(
  { view, engine }: CaretController,
  { block, place, page: written }: CaretState,
  page: number,
): RulerData {
  const [width, height] = [view.pageWidthAt(page), view.pageHeightAt(page)];
  const margins = view.pageMarginsAt(page);
  const isThere = block >= 0 && place === 'body' && written === page;
  const json = isThere ? engine.editorParagraphProps() : '';
  return {
    width,
    height,
    margins,
    indents: json ? indentsOf(JSON.parse(json), width, margins) : null,
  };
}

/** Gives the page other margins, or the paragraph other indents. */
export function moveHandle(
  caret: CaretController,
  page: number,
  { data, handle, at }: { data: RulerData; handle: RulerHandle; at: number },
): void {
  if (handle === 'marginLeft' || handle === 'marginRight') {
    caret.setMargins(page, movedMargins(data, handle, at));
    return;
  }
  const [name, value] = indentProperty(data, handle, at);
  caret.run((commands) => commands.editorApplyParaProp(name, value), true);
}

export function indentsOf(
  { indL, indR, indF }: Pick<ParagraphRecord, 'indL' | 'indR' | 'indF'>,
  width: number,
  { left, right }: Margins,
): Indents {
  const indentLeft = left + indL / TWIPS_PER_PX;
  return {
    indentLeft,
    firstLine: indentLeft + indF / TWIPS_PER_PX,
    indentRight: width - right - indR / TWIPS_PER_PX,
  };
}

/** The margins with one of them moved to a place. */
export function movedMargins(
  { width, margins }: RulerData,
  handle: 'marginLeft' | 'marginRight',
  at: number,
): Margins {
  const most = width - LEAST_TEXT;
  if (handle === 'marginLeft') {
    return { ...margins, left: Math.max(0, Math.min(at, most - margins.right)) };
  }
  return { ...margins, right: Math.max(0, Math.min(width - at, most - margins.left)) };
}

/** The property of a paragraph that puts an indent there. */
export function indentProperty(
  { width, margins, indents }: RulerData,
  handle: keyof Indents,
  at: number,
): [name: keyof Indents, value: string] {
  const from = {
    indentLeft: at - margins.left,
    firstLine: at - (indents?.indentLeft ?? margins.left),
    indentRight: width - margins.right - at,
  };
  return [handle, String(Math.round(from[handle] * TWIPS_PER_PX))];
}
