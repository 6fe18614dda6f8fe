import type { TextOverlay, VideoOverlay, ZoneOverlay } from '../project/project.ts';

export type Drawing = CanvasRenderingContext2D | OffscreenCanvasRenderingContext2D;

/** In pixels of the film. */
export interface Box {
  x: number;
  y: number;
  width: number;
  height: number;
}

export const isShown = ({ start, end }: VideoOverlay, time: number) => start <= time && time <= end;

/**
 * Draws what is shown over the film at a time of the timeline. The preview and the finished film are both
 * drawn by it. Questions and files can only be pressed, so a film has none.
 */
export function drawOverlays(
  context: Drawing,
  overlays: readonly VideoOverlay[],
  time: number,
  width: number,
  height: number,
): void {
  for (const overlay of overlays) {
    if (!isShown(overlay, time)) continue;
    context.save();
    if (overlay.kind === 'text') drawText(context, overlay, width, height);
    if (overlay.kind === 'zone') drawZone(context, overlay, width, height);
    context.restore();
  }
}

const ACROSS = 10;
const DOWN = 6;
const ROUND = 6;
const LINE = 1.2;

function drawText(context: Drawing, overlay: TextOverlay, width: number, height: number): void {
  const { lines, box } = setText(context, overlay, width, height);
  if (overlay.background !== 'none') {
    context.fillStyle = overlay.background;
    fillRounded(context, box);
  }
  context.fillStyle = overlay.color;
  context.textBaseline = 'top';
  for (const [index, line] of lines.entries()) {
    const top = box.y + DOWN + index * overlay.fontSize * LINE;
    context.fillText(line, box.x + ACROSS, top);
  }
}

/** The lines of a text and the box around them. Only a text that would leave the picture is broken. */
export function setText(
  context: Drawing,
  { x, y, w, text, fontSize }: TextOverlay,
  width: number,
  height: number,
): { lines: string[]; box: Box } {
  context.font = `600 ${fontSize}px system-ui, -apple-system, 'Segoe UI', Roboto, sans-serif`;
  const widthOf = (line: string) => context.measureText(line).width;
  const left = x * width;
  const room = width - left - 2 * ACROSS;
  const written = text.split('\n');
  const lines = written.every((line) => widthOf(line) <= room)
    ? written
    : written.flatMap((line) => broken(line, Math.min(w * width - 2 * ACROSS, room), widthOf));
  const high = lines.length * fontSize * LINE + 2 * DOWN;
  return {
    lines,
    box: {
      x: left,
      // It grows downwards, and upwards where the picture ends.
      y: Math.max(0, Math.min(y * height, height - high)),
      width: Math.max(...lines.map(widthOf)) + 2 * ACROSS,
      height: high,
    },
  };
}

/** Breaks a line between words, and a word that is longer than a line between its letters. */
function broken(line: string, room: number, widthOf: (line: string) => number): string[] {
  const lines: string[] = [];
  let last = '';
  for (const word of line.split(/(?<=\s)/)) {
    if (widthOf((last + word).trimEnd()) <= room) {
      last += word;
      continue;
    }
    if (last !== '') lines.push(last.trimEnd());
    last = '';
    for (const { segment } of letters.segment(word)) {
      if (last !== '' && widthOf((last + segment).trimEnd()) > room) {
        lines.push(last);
        last = '';
      }
      last += segment;
    }
  }
  return [...lines, last.trimEnd()];
}

const letters = new Intl.Segmenter();

function drawZone(context: Drawing, overlay: ZoneOverlay, width: number, height: number): void {
  const box = boxOf(overlay, width, height);
  context.lineWidth = 2;
  if (overlay.variant === 'outline') {
    context.fillStyle = 'rgba(127,176,105,0.12)';
    fillRounded(context, box);
    context.setLineDash([6, 4]);
    context.strokeStyle = 'rgba(255,255,255,0.85)';
    context.stroke();
  } else {
    context.fillStyle = 'rgba(127,176,105,0.78)';
    fillRounded(context, box);
  }
  context.fillStyle = '#fff';
  context.font = '600 11px sans-serif';
  context.textBaseline = 'bottom';
  context.fillText(overlay.label, box.x + 8, box.y + box.height - 6);
}

export const boxOf = ({ x, y, w, h }: VideoOverlay, width: number, height: number): Box => ({
  x: x * width,
  y: y * height,
  width: w * width,
  height: h * height,
});

function fillRounded(context: Drawing, { x, y, width, height }: Box): void {
  context.beginPath();
  context.roundRect(x, y, width, height, ROUND);
  context.fill();
}
