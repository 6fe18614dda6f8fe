import type { PictureRecord, SectionRecord, ShapeRecord } from '../records.ts';

export type Floating = PictureRecord | ShapeRecord;

export interface Box {
  x: number;
  y: number;
  w: number;
  h: number;
}

/** Where the paragraph stands that a floating thing belongs to, on its page. */
export interface Anchor {
  section: SectionRecord;
  columnLeft: number;
  columnWidth: number;
  textLeft: number;
  /** The top of the paragraph. */
  top: number;
}

interface Frame {
  from: number;
  length: number;
}

/** What a distance or an alignment is measured from. */
export function horizontalAnchorFrame(relative: string | undefined, anchor: Anchor): Frame {
  const { section, columnLeft, columnWidth, textLeft } = anchor;
  const { w, ml, mr } = section;
  switch (relative) {
    case 'margin':
      return { from: ml, length: w - ml - mr };
    case 'column':
      return { from: columnLeft, length: columnWidth };
    case 'character':
      return { from: textLeft, length: 0 };
    case 'leftMargin':
    case 'insideMargin':
      return { from: 0, length: ml };
    case 'rightMargin':
    case 'outsideMargin':
      return { from: w - mr, length: mr };
    default:
      return { from: 0, length: w };
  }
}

function verticalAnchorFrame(relative: string | undefined, { section, top }: Anchor): Frame {
  const { h, mt, mb } = section;
  switch (relative) {
    case 'page':
      return { from: 0, length: h };
    case 'margin':
      return { from: mt, length: h - mt - mb };
    case 'topMargin':
      return { from: 0, length: mt };
    case 'bottomMargin':
      return { from: h - mb, length: mb };
    default:
      return { from: top, length: 0 };
  }
}

/** The box of something that floats; of a group, that of its part. */
export function floatingBox(drawing: Floating, anchor: Anchor): Box {
  const { group } = drawing;
  const size = group ?? drawing;
  const across = horizontalAnchorFrame(drawing.hRel, anchor);
  const down = verticalAnchorFrame(drawing.vRel, anchor);
  const x = placed(across, size.w, drawing.hAlign, drawing.x ?? 0);
  const y = placed(down, size.h, drawing.vAlign, drawing.y ?? 0);
  return { x: x + (group?.x ?? 0), y: y + (group?.y ?? 0), w: drawing.w, h: drawing.h };
}

const MIDDLE = 'center';
const END = ['right', 'outside', 'bottom'];

function placed(frame: Frame, size: number, align: string | undefined, distance: number): number {
  if (!align) return frame.from + distance;
  if (align === MIDDLE) return frame.from + (frame.length - size) / 2;
  return END.includes(align) ? frame.from + frame.length - size : frame.from;
}
