import type { Gradient } from '@dovrane/engines/graphics/scene/shapes.ts';

/** One more colour, in the middle of the widest gap. */
export function withOneMoreStop(gradient: Gradient): Gradient {
  const { stops } = gradient;
  let widest = { at: 0, gap: -1 };
  stops.slice(1).forEach((stop, at) => {
    const gap = stop.offset - (stops[at]?.offset ?? 0);
    if (gap > widest.gap) widest = { at, gap };
  });
  const start = stops[widest.at];
  if (!start) return gradient;
  const added = { offset: start.offset + Math.max(0, widest.gap) / 2, color: start.color };
  return { ...gradient, stops: stops.toSpliced(widest.at + 1, 0, added) };
}

export const firstGradient = (type: string, from: string): Gradient => ({
  type,
  stops: [
    { offset: 0, color: from === 'none' ? '#2563eb' : from },
    { offset: 1, color: '#ffffff' },
  ],
});
