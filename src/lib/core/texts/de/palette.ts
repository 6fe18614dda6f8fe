import type { palette as french } from '../fr/palette.ts';
import { translationOf } from '../dictionary.ts';

export const palette = translationOf<typeof french>()({
  title: 'Überall suchen',
  placeholder: 'Eine Unterhaltung, eine Seite, eine Aktion…',
  hint: 'Geben Sie ein paar Buchstaben ein.',
  nothing: 'Nichts gefunden',
  conversation: 'Unterhaltung',
  groups: {
    act: 'Aktionen',
    patient: 'Patienten',
    tariff: 'Tarifpositionen',
    artifact: 'Dokumente',
    go: 'Gehe zu',
  },
});
