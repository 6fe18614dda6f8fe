import type { Outline, Place, SceneShape } from '../scene.ts';
import { turned, type DrawingContext } from './canvas.ts';
import { drawSlideChart } from './charts/drawSlideChart.ts';
import { shapeForm } from './forms/shapeForm.ts';
import type { Form, FormPath } from './forms/presetForm.ts';
import { drawMediaBadge, drawUnsupported } from './labels.ts';
import { fillForm, type FillPlace } from './paint/fillForm.ts';
import { pathOf } from './paint/formPath.ts';
import { drawOutline } from './paint/outlines.ts';
import { castShadows } from './paint/shadows.ts';
import { drawPicture } from './pictures/drawPicture.ts';
import { middleOf } from './places.ts';
import { isEmpty } from './text/setParagraph.ts';

/** All of a shape but its text. */
export function drawShape(context: DrawingContext, shape: SceneShape, place: FillPlace): void {
  const { box, scale, slideWidth, images } = place;
  const { rot = 0, fx, chart, media, paras } = shape;
  const isLost = [shape.img, shape.imgfill?.img].some((name) => name && images.get(name) === null);
  const unsupported = shape.unsupported ?? (isLost ? (shape.name ?? '') : undefined);
  context.save();
  turned(context, rot / 60_000, middleOf(box));
  const form = shapeForm(shape, box);
  const drawBody = () => {
    context.save();
    turnedOver(context, shape, box);
    drawForm(context, shape, form, place);
    context.restore();
  };
  castShadows(context, fx, scale, drawBody);
  drawBody();
  // Letters and signs are never turned over.
  if (unsupported !== undefined) {
    const isBehind = chart !== undefined || !isEmpty((paras ?? []).flat());
    drawUnsupported(context, box, unsupported, { slideWidth, isBehind });
  }
  if (chart) drawSlideChart(context, box.x, box.y, box.w, box.h, chart, slideWidth);
  if (media) drawMediaBadge(context, box, media.kind);
  context.restore();
}

function turnedOver(context: DrawingContext, { fliph, flipv }: SceneShape, box: Place): void {
  if (!fliph && !flipv) return;
  const [x, y] = middleOf(box);
  context.translate(x, y);
  context.scale(fliph ? -1 : 1, flipv ? -1 : 1);
  context.translate(-x, -y);
}

function drawForm(context: DrawingContext, shape: SceneShape, form: Form, place: FillPlace): void {
  const { img, ia, recolour, fit, crop, line, cell } = shape;
  const { box, scale, images } = place;
  fillForm(context, form, shape, place);
  if (img) {
    const outline = new Path2D();
    for (const path of form.paths) if (path.fill) outline.addPath(pathOf(path));
    const shown = { img, a: ia, recolour, ...(fit && { fit }), ...(crop && { crop }) };
    drawPicture(context, images, shown, box, outline);
  }
  if (line) drawOutline(context, form.paths, line, scale);
  for (const [path, edge] of edgesOf(box, cell?.edges)) drawOutline(context, [path], edge, scale);
}

function edgesOf(
  { x, y, w, h }: Place,
  edges: { l?: Outline; t?: Outline; r?: Outline; b?: Outline } = {},
): [FormPath, Outline][] {
  const sides = [
    [edges.l, [x, y, x, y + h]],
    [edges.t, [x, y, x + w, y]],
    [edges.r, [x + w, y, x + w, y + h]],
    [edges.b, [x, y + h, x + w, y + h]],
  ] as const;
  return sides.flatMap(([edge, [x1, y1, x2, y2]]): [FormPath, Outline][] => {
    const c = [
      [0, x1, y1],
      [1, x2, y2],
    ];
    return edge ? [[{ c, fill: false, stroke: true }, edge]] : [];
  });
}
