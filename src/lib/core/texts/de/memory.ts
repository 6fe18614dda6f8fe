import type { memory as french } from '../fr/memory.ts';
import { translationOf } from '../dictionary.ts';

export const memory = translationOf<typeof french>()({
  switch: {
    title: 'Gedächtnis der Agenten',
    label: 'Sich an Sie erinnern',
    onHint: 'Agenten merken sich von Gespräch zu Gespräch, was zählt.',
    offHint: 'Agenten merken sich nichts Neues. Was sie schon wissen, bleibt gespeichert.',
  },
});
