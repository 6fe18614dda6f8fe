import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()({
  dataEditor: {
    phTitle: 'Titel (freiwillig)',
    phCaption: 'Legende (freiwillig)',
    diagramText: 'Text des Schemas',
    notDrawn: 'Dieser Text lässt sich noch nicht zeichnen.',
    notDrawnLine: 'Dieser Text lässt sich noch nicht zeichnen: Sehen Sie sich Zeile {{line}} an.',
    signOf: 'Zeichen, Zeile {{row}}, Spalte {{column}}',
    signs: {
      none: 'Kein Zeichen',
      positive: 'Ja',
      negative: 'Nein',
      warning: 'Achtung',
      info: 'Wissenswert',
    },
    space: 'Abstand',
    spaces: { s: 'Klein', m: 'Mittel', l: 'Gross' },
    phContinue: 'Weiter',
    seconds: 'Sekunden Wartezeit',
    phNumber: 'Nummer',
    phSectionTitle: 'Titel',
    phBlurb: 'Worum es geht (freiwillig)',
  },
});
