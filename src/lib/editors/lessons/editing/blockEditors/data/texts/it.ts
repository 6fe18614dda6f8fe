import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()({
  dataEditor: {
    phTitle: 'Titolo (facoltativo)',
    phCaption: 'Didascalia (facoltativa)',
    diagramText: 'Testo dello schema',
    notDrawn: 'Questo testo non si può ancora disegnare.',
    notDrawnLine: 'Questo testo non si può ancora disegnare: guarda la riga {{line}}.',
    signOf: 'Segno, riga {{row}}, colonna {{column}}',
    signs: {
      none: 'Nessun segno',
      positive: 'Sì',
      negative: 'No',
      warning: 'Attenzione',
      info: 'Da sapere',
    },
    space: 'Spazio',
    spaces: { s: 'Piccolo', m: 'Medio', l: 'Grande' },
    phContinue: 'Continua',
    seconds: 'Secondi di attesa',
    phNumber: 'Numero',
    phSectionTitle: 'Titolo',
    phBlurb: 'Di che cosa si tratta (facoltativo)',
  },
});
