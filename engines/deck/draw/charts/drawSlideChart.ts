import type { SceneChart } from '../../scene.ts';
import type { DrawingContext } from '../canvas.ts';
import { layOutChart } from './chartLayout.ts';
import type { ChartMark } from './chartMarks.ts';
import { TYPEFACE } from './chartStyle.ts';

/** Draws a chart into a box, in pixels. */
export function drawSlideChart(
  context: DrawingContext,
  x: number,
  y: number,
  w: number,
  h: number,
  chart: SceneChart,
  slideWidthPx: number,
): void {
  context.save();
  context.textBaseline = 'middle';
  context.lineJoin = 'round';
  context.lineWidth = 2;
  const measure = (text: string, size: number) => {
    context.font = `${size}px ${TYPEFACE}`;
    return context.measureText(text).width;
  };
  for (const mark of layOutChart({ x, y, w, h }, chart, slideWidthPx, measure)) {
    drawMark(context, mark);
  }
  context.restore();
}

function drawMark(context: DrawingContext, mark: ChartMark): void {
  context.fillStyle = mark.colour;
  context.strokeStyle = mark.colour;
  if (mark.is === 'box') {
    context.fillRect(mark.x, mark.y, mark.w, mark.h);
    return;
  }
  if (mark.is === 'text') {
    context.font = `${mark.strong ? '600 ' : ''}${mark.size}px ${TYPEFACE}`;
    context.textAlign = mark.align;
    context.fillText(mark.text, mark.x, mark.y);
    return;
  }
  context.beginPath();
  if (mark.is === 'dot') context.arc(mark.x, mark.y, mark.radius, 0, 2 * Math.PI);
  else if (mark.is === 'slice') {
    context.moveTo(mark.x, mark.y);
    context.arc(mark.x, mark.y, mark.radius, mark.from, mark.to);
  } else for (const point of mark.points) context.lineTo(...point);
  if (mark.is === 'line') {
    context.stroke();
    return;
  }
  context.save();
  if (mark.is === 'area') context.globalAlpha *= 0.25;
  context.fill();
  context.restore();
}
