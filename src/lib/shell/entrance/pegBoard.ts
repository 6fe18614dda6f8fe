import type { Picture } from './stagePictures.ts';

/** How each kind of cell looks; `size` is its share of the cell. */
export type Pegs = Record<string, { colour: string; size: number }>;

const TURN_MS = 220;
const WAVE_MS = 7;

/** A board of pegs on a canvas. They change to a new picture in a wave, and rest between pictures. */
export function createPegBoard(canvas: HTMLCanvasElement, columns: number, rows: number) {
  const context = canvas.getContext('2d');
  const cells = Array.from({ length: columns * rows }, () => ({
    from: '.',
    to: '.',
    at: -Infinity,
  }));
  let pegs: Pegs = {};
  let frame = 0;

  function draw() {
    frame = 0;
    if (!context) return;
    const now = performance.now();
    const side = canvas.width / columns;
    let moving = false;
    context.clearRect(0, 0, canvas.width, canvas.height);
    cells.forEach(({ from, to, at }, index) => {
      const share = Math.min(1, Math.max(0, (now - at) / TURN_MS));
      moving ||= share < 1;
      const [old, fresh] = [pegs[from], pegs[to]];
      if (!old || !fresh) return;
      const size = side * (old.size + (fresh.size - old.size) * share * (2 - share));
      const x = ((index % columns) + 0.5) * side;
      const y = (Math.floor(index / columns) + 0.5) * side;
      context.fillStyle = (share < 0.4 ? old : fresh).colour;
      context.beginPath();
      context.roundRect(x - size / 2, y - size / 2, size, size, size * 0.18);
      context.fill();
    });
    if (moving) redraw();
  }

  function redraw() {
    frame ||= requestAnimationFrame(draw);
  }

  return {
    /** Without `moving` the picture is there at once. */
    show(picture: Picture, moving: boolean) {
      const now = performance.now();
      cells.forEach((cell, index) => {
        const column = index % columns;
        const to = picture[Math.floor(index / columns)]?.[column] ?? '.';
        if (to === cell.to) return;
        cell.from = cell.to;
        cell.to = to;
        cell.at = moving ? now + column * WAVE_MS : -Infinity;
      });
      redraw();
    },
    /** Colours and size are the page's, and change with it. */
    paint(next: Pegs) {
      pegs = next;
      redraw();
    },
    fit() {
      const width = Math.round(canvas.clientWidth * devicePixelRatio);
      canvas.width = width;
      canvas.height = Math.round((width / columns) * rows);
      draw();
    },
    end: () => cancelAnimationFrame(frame),
  };
}
