type Canvas = HTMLCanvasElement | OffscreenCanvas;

/** The share of pixels that one can tell apart. */
export function difference(one: Canvas, other: Canvas): number {
  const { width, height } = one;
  const [a, b] = [one, other].map((canvas) => {
    const context = new OffscreenCanvas(width, height).getContext('2d', {
      willReadFrequently: true,
    });
    context?.drawImage(canvas, 0, 0);
    return context?.getImageData(0, 0, width, height).data;
  });
  if (!a || !b) throw new Error('There is no canvas.');
  let count = 0;
  for (let at = 0; at < a.length; at += 4) {
    const isApart = [0, 1, 2].some(
      (part) => Math.abs((a[at + part] ?? 0) - (b[at + part] ?? 0)) > 16,
    );
    count += Number(isApart);
  }
  return count / (width * height);
}
