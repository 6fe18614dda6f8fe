import type { memory as french } from '../fr/memory.ts';
import { translationOf } from '../dictionary.ts';

export const memory = translationOf<typeof french>()({
  switch: {
    title: 'Gedächtnis der Agenten',
    label: 'Sich an Sie erinnern',
    onHint: 'Agenten merken sich von Unterhaltung zu Unterhaltung, was zählt.',
    offHint: 'Agenten merken sich nichts Neues. Was sie schon wissen, bleibt gespeichert.',
  },
  line: {
    offThread: 'In dieser Unterhaltung ist das Gedächtnis ausgeschaltet.',
    offPerson: 'Das Gedächtnis ist ausgeschaltet.',
    openSettings: 'Gedächtnis-Einstellungen',
    used: '{{n:Verwendete Erinnerung|Verwendete Erinnerungen}}:',
  },
});
