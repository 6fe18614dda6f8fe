import type { LayoutEngine } from '../../text/layoutEngine.ts';
import type { Colour, Place, SceneShape, SlideScene } from '../scene.ts';
import type { DrawingContext, SceneImages } from './canvas.ts';
import { drawShape } from './drawShape.ts';
import { shapeForm } from './forms/shapeForm.ts';
import { drawFrame } from './labels.ts';
import { fillForm, hasFill } from './paint/fillForm.ts';
import { boxOf } from './places.ts';
import { effectOn, idsOf, withEffect, type EffectSource } from './shapeEffects.ts';
import { drawTextParagraph } from './text/drawTextParagraph.ts';
import { keptText } from './text/keptText.ts';
import type { LaidParagraph } from './text/layoutSceneText.ts';
import { drawPlainText } from './text/plainText.ts';
import { isEmpty } from './text/setParagraph.ts';

export interface RenderOptions {
  /** Shows where shapes are that hold nothing yet. */
  emptyShapeFrames?: boolean;
  /** Draws the edge of the slide. */
  slideOutline?: boolean;
}

const WHITE: Colour = [255, 255, 255];
const FAINT = '#b7b7c0';

/**
 * Draws a slide on a canvas of this width and height; `scale` is pixels to the EMU. Without a layout engine, its text
 * is drawn in the letters of the browser. `effects` answers how a shape looks in an animation.
 */
export function renderSlideScene(
  context: DrawingContext,
  scene: SlideScene | null | undefined,
  width: number,
  height: number,
  scale: number,
  layout: LayoutEngine | null | undefined,
  images: SceneImages,
  effects?: EffectSource | null,
  { emptyShapeFrames, slideOutline }: RenderOptions = {},
): void {
  const slide: Slide = { context, width, height, scale, layout, images };
  context.save();
  drawGround(slide, scene ?? { shapes: [] });
  if (scene) {
    drawShapes(slide, scene.backdrop ?? []);
    const hidden = new Set(scene.hidden_ids);
    drawShapes(slide, scene.shapes, { hidden, emptyShapeFrames, ...(effects && { effects }) });
  }
  if (slideOutline) {
    context.strokeStyle = FAINT;
    context.lineWidth = 1;
    context.strokeRect(0.5, 0.5, width - 1, height - 1);
  }
  context.restore();
}

interface Slide {
  context: DrawingContext;
  width: number;
  height: number;
  scale: number;
  layout: LayoutEngine | null | undefined;
  images: SceneImages;
}

function drawGround({ context, width, height, scale, images }: Slide, scene: SlideScene): void {
  const box: Place = { x: 0, y: 0, w: width, h: height };
  const ground = {
    fill: scene.bg ?? WHITE,
    ...(scene.bggrad && { grad: scene.bggrad }),
    ...(scene.bgpat && { pat: scene.bgpat }),
    ...(scene.bgimg && { imgfill: { img: scene.bgimg } }),
  };
  fillForm(context, shapeForm({}, box), ground, { box, scale, slideWidth: width, images });
}

interface Shown {
  hidden?: ReadonlySet<number>;
  effects?: EffectSource;
  emptyShapeFrames?: boolean | undefined;
}

function drawShapes(
  slide: Slide,
  shapes: SceneShape[],
  { hidden, effects, emptyShapeFrames }: Shown = {},
): void {
  const { context, width, height, scale, layout, images } = slide;
  const hasText = shapes.some(({ paras, img }) => paras && !img);
  const texts = layout && hasText ? keptText(shapes, width, height, scale, layout) : [];
  const textOf = Map.groupBy(texts, ({ shape }) => shape);
  for (const [order, shape] of shapes.entries()) {
    if (hidden && idsOf(shape).some((id) => hidden.has(id))) continue;
    const paragraphs = textOf.get(order) ?? [];
    const box = boxOf(shape, scale) ?? paragraphs[0]?.box;
    if (!box) continue;
    const effect = effectOn(shape, box, { shapes, scale, ...(effects && { effects }) });
    withEffect(context, effect, width, () => {
      drawShape(context, shape, { box, scale, slideWidth: width, images });
      if (shape.drawn) {
        context.save();
        context.translate(box.x, box.y);
        drawShapes(slide, shape.drawn);
        context.restore();
      }
      if (emptyShapeFrames && isBlank(shape)) drawFrame(context, box, FAINT);
      const isSeen = (para: number) => (effects?.(`${shape.id}:${para}`)?.op ?? 1) > 0.5;
      if (!layout && !shape.img) drawPlainText(context, shape, box, scale, isSeen);
    });
    for (const paragraph of paragraphs) drawText(slide, shape, paragraph, { effect, effects });
  }
}

/** Text can come paragraph by paragraph; else it looks as its shape does. */
function drawText(
  { context, width, layout }: Slide,
  shape: SceneShape,
  paragraph: LaidParagraph,
  { effect, effects }: { effect: ReturnType<typeof effectOn>; effects: EffectSource | undefined },
): void {
  if (!layout) return;
  const own = effects?.(`${shape.id}:${paragraph.para}`);
  const { x, y, w, h } = paragraph.box;
  const placed = own ? { ...own, about: [x + w / 2, y + h / 2] as [number, number] } : effect;
  withEffect(context, placed, width, () => drawTextParagraph(context, shape, paragraph, layout));
}

const isBlank = (shape: SceneShape) =>
  !hasFill(shape) &&
  [shape.img, shape.line, shape.chart, shape.media, shape.unsupported].every((one) => !one) &&
  (shape.awaits !== undefined || isEmpty((shape.paras ?? []).flat()));
