import type { memory as french } from '../fr/memory.ts';
import { translationOf } from '../dictionary.ts';

export const memory = translationOf<typeof french>()({
  switch: {
    title: 'Agents’ memory',
    label: 'Remember you',
    onHint: 'Agents remember what matters from one conversation to the next.',
    offHint: 'Agents remember nothing new. What they know already stays stored.',
  },
});
