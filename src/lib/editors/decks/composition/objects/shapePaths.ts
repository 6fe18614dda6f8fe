import { presetForm } from '@dovrane/engines/deck/draw/forms/presetForm.ts';

const LETTERS = 'MLCQZ';

/** The form of that name, as style sheets and drawings write paths. Nothing for a name that decks don't know. */
export function shapePaths(name: string, w: number, h: number) {
  const form = presetForm(name, [], { x: 0, y: 0, w, h });
  return (form?.paths ?? []).map(({ c, fill, stroke, shade = 0 }) => ({
    d: c.map(([code = 0, ...places]) => `${LETTERS[code]}${places.map(fine).join(' ')}`).join(''),
    isFilled: fill,
    isDrawn: stroke,
    /** Lies over the fill, which may be a gradient. */
    shade:
      shade === 0 ? undefined : `rgb(${shade < 0 ? '0 0 0' : '255 255 255'} / ${Math.abs(shade)})`,
  }));
}

const fine = (place: number) => Math.round(place * 100) / 100;
