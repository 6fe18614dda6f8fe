import { familyFor } from '../../../fonts/catalogue.ts';
import type { LayoutEngine } from '../../../text/layoutEngine.ts';
import type { SceneShape } from '../../scene.ts';
import { turned, type DrawingContext } from '../canvas.ts';
import { castShadows } from '../paint/shadows.ts';
import { middleOf } from '../places.ts';
import { keptBitmap, type ParagraphBitmap } from './keptText.ts';
import type { LaidParagraph } from './layoutSceneText.ts';

export function drawTextParagraph(
  context: DrawingContext,
  shape: SceneShape,
  paragraph: LaidParagraph,
  engine: LayoutEngine,
): void {
  const bitmap = keptBitmap(engine, paragraph);
  if (!bitmap) return;
  const { runs, box, turn, scale } = paragraph;
  const [left, top] = [Math.round(paragraph.x), Math.round(paragraph.y)];
  context.save();
  turned(context, turn, middleOf(box));
  context.globalAlpha *= (runs.find(({ ca }) => ca !== undefined)?.ca ?? 100_000) / 100_000;
  const draw = () => context.drawImage(bitmap.canvas, left - bitmap.left, top - bitmap.top);
  castShadows(context, runs.find(({ fx }) => fx?.length)?.fx, scale, draw);
  draw();
  drawBullet(context, shape, paragraph, bitmap);
  context.restore();
}

const SIGNS = '"Noto Sans Symbols 2", "DejaVu Sans", "Liberation Sans", system-ui, sans-serif';

/** Right before the first words, wherever their line begins. */
function drawBullet(
  context: DrawingContext,
  shape: SceneShape,
  { para, runs, x, y, fontPx, bulletBack, rightToLeft }: LaidParagraph,
  { start, baseline }: ParagraphBitmap,
): void {
  const bullet = shape.bul?.[para];
  if (!bullet) return;
  const [first] = runs;
  // Numbers look like the words behind them.
  const own = shape.lk?.[para] === 2 && first ? `"${familyFor(first.f ?? '')}", ` : '';
  context.fillStyle = `#${shape.bulc?.[para] || first?.c || '595959'}`;
  context.font = `${fontPx}px ${own}${SIGNS}`;
  context.textBaseline = 'alphabetic';
  context.textAlign = rightToLeft ? 'right' : 'left';
  context.direction = rightToLeft ? 'rtl' : 'ltr';
  const back = rightToLeft ? -bulletBack : bulletBack;
  context.fillText(bullet, x + start - back, Math.round(y) + Math.round(baseline));
}
