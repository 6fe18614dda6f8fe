import type { palette as french } from '../fr/palette.ts';
import { translationOf } from '../dictionary.ts';

export const palette = translationOf<typeof french>()({
  title: 'Cerca ovunque',
  placeholder: 'Una conversazione, una pagina, un’azione…',
  hint: 'Scrivi qualche lettera.',
  nothing: 'Nessun risultato',
  conversation: 'Conversazione',
  groups: {
    act: 'Azioni',
    patient: 'Pazienti',
    tariff: 'Posizioni tariffali',
    artifact: 'Documenti',
    go: 'Vai a',
  },
});
