import type { EditedDeck } from '../editedDeck.ts';

/** One slide without a word or a picture of its own. */
export function isBlank({ slideCount, slides, core }: EditedDeck): boolean {
  if (slideCount > 1) return false;
  const isEmpty = slides.of(0).shapes.every((shape) => {
    const { paras = [], img, chart, media, cell, fill, line } = shape;
    const words = paras.flat().some(({ t }) => t !== '');
    return !words && !img && !chart && !media && !cell && !fill && !line;
  });
  return isEmpty && core.now.notes(slides.keys[0] ?? '') === '';
}
