/** How far apart labelled ticks stand at least, in pixels. */
const ROOM = 50;

/** The ticks of a ruler, each where it stands in pixels, with the place in the drawing that it names. */
export function rulerTicks(pan: number, zoom: number, length: number) {
  const least = ROOM / zoom;
  const power = 10 ** Math.floor(Math.log10(least));
  const step = power * ([1, 2, 5].find((factor) => factor * power >= least) ?? 10);
  const first = Math.ceil(-pan / zoom / step) * step;
  const count = Math.max(0, Math.floor((length - pan - first * zoom) / (step * zoom)) + 1);
  return Array.from({ length: count }, (_, at) => {
    const place = first + at * step;
    return { position: pan + place * zoom, label: String(Math.round(place * 100) / 100) };
  });
}
