import type { legal as french } from '../fr/legal.ts';
import { translationOf } from '../dictionary.ts';

export const legal = translationOf<typeof french>()({
  notice: { title: 'Note legali' },
  privacy: { title: 'Protezione dei dati' },
  terms: { title: 'Condizioni d’uso' },
  common: { version: 'Versione del {{date}}', documents: 'Documenti legali' },
  company: 'Dovrane è sviluppato da {{maker}}.',
  backToTop: 'Torna su',
  unnamedOperator: 'La persona o l’organizzazione che ha installato questo servizio',
});
