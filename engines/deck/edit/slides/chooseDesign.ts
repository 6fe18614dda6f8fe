import { ROOT } from '../held/heldDeck.ts';
import { DESIGN, type ChosenDesign } from '../now/designs.ts';
import { EDIT, type DeckWriter } from '../writer.ts';

export function chooseDesign({ changes }: DeckWriter, design: ChosenDesign): boolean {
  const text = JSON.stringify(design);
  if (changes.get(ROOT)[DESIGN] === text) return false;
  changes.edit(EDIT, [ROOT], () => changes.set(ROOT, DESIGN, text));
  return true;
}
