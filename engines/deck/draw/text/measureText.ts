import type { LayoutEngine } from '../../../text/layoutEngine.ts';
import type { Place, SceneShape } from '../../scene.ts';
import {
  alignmentOf,
  isEmpty,
  pixelsOf,
  setParagraph,
  settingOf,
  type ParagraphSetting,
  type TextScale,
} from './setParagraph.ts';
import { textFrame } from './textFrame.ts';

/** A paragraph with its room, one below the other. */
export interface MeasuredParagraph extends ParagraphSetting {
  /** From the top of the text. */
  top: number;
  h: number;
  contentW: number;
  /** How far before the first letter its bullet stands. */
  bulletBack: number;
}

export interface MeasuredText {
  paragraphs: MeasuredParagraph[];
  h: number;
}

/** Lays out the text of a shape in an area of this width. */
export function measureParagraphs(
  shape: SceneShape,
  width: number,
  textScale: TextScale,
  scale: number,
  engine: LayoutEngine,
): MeasuredText {
  const { paras = [], spfit } = shape;
  const room = Math.max(8, Math.round(width) + (spfit ? 4 : 0));
  const spacing = (list: readonly number[] | undefined, para: number) =>
    pixelsOf(list?.[para] ?? 0, scale) * textScale.frac * (1 - textScale.lnred);
  let top = 0;
  const paragraphs = paras.map((runs, para): MeasuredParagraph => {
    const setting = settingOf(shape, para, room, textScale, scale);
    top += spacing(shape.spb, para);
    const placed = isEmpty(runs)
      ? { ...setting, top, h: setting.emptyPx, contentW: 0, bulletBack: 0 }
      : { ...setting, top, ...setWithBullet(engine, setting, shape, para) };
    top += placed.h + spacing(shape.spa, para);
    return placed;
  });
  return { paragraphs, h: top };
}

/** Behind a bullet without room of its own, in sizes of the letters. */
const BULLET_GAP = 0.4;

function setWithBullet(
  engine: LayoutEngine,
  setting: ParagraphSetting,
  shape: SceneShape,
  para: number,
) {
  const bullet = shape.bul?.[para] ?? '';
  const hangs = (shape.ind?.[para] ?? 0) * setting.scale;
  const width = bullet ? engine.textWidth(bullet, setting.fontPx) : 0;
  // A bullet that is wider than its room moves the first words on.
  const isTight = bullet !== '' && hangs + width > 0;
  const bulletBack = isTight ? width + BULLET_GAP * setting.fontPx : -hangs;
  const isMoved = bullet !== '' && !setting.rightToLeft;
  const indent = isMoved ? Math.max(0, hangs + bulletBack) : setting.indent;
  setParagraph(engine, { ...setting, indent });
  const least = shape.spfit ? 2 : setting.linePx || setting.fontPx;
  const h = Math.max(least, engine.contentHeight());
  const contentW = engine.contentWidth();
  return { indent, bulletBack, h, contentW, ...sideways(shape, para, contentW) };
}

/** Lines that don't end at the shape's edge are aligned with each other. */
function sideways(shape: SceneShape, para: number, contentW: number) {
  const align = alignmentOf(shape, para);
  return shape.wrap === 0 && align !== 'left' ? { align, layoutW: Math.ceil(contentW) + 1 } : {};
}

/** How much room the text takes, in pixels. */
export function measureShapeText(
  shape: SceneShape,
  box: Place,
  scale: number,
  engine: LayoutEngine,
  fontScale: number,
  lineReduction: number,
): { w: number; h: number } {
  const { area } = textFrame(shape, box, scale);
  const textScale = { frac: fontScale, lnred: lineReduction };
  const { paragraphs, h } = measureParagraphs(shape, area.w, textScale, scale, engine);
  const widths = paragraphs.map(({ marlEmu, contentW }) =>
    contentW > 0 ? marlEmu * scale + contentW : 0,
  );
  return { w: Math.max(0, ...widths), h };
}
