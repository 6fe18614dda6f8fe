import type { memory as french } from '../fr/memory.ts';
import { translationOf } from '../dictionary.ts';

export const memory = translationOf<typeof french>()({
  switch: {
    title: 'Agents’ memory',
    label: 'Remember you',
    onHint: 'Agents remember what matters from one conversation to the next.',
    offHint: 'Agents remember nothing new. What they already know is kept.',
  },
  line: {
    offThread: 'Memory is off in this conversation.',
    offPerson: 'Memory is off.',
    openSettings: 'Memory settings',
    used: '{{n:Memory|Memories}} used:',
  },
});
