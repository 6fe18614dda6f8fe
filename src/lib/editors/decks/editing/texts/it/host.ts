import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/host.ts';

export default translationOf<typeof french>()({
  deckEditor: {
    conflict: {
      text: 'Questa presentazione è stata modificata altrove. Ciò che hai fatto qui non è ancora salvato.',
      keepMine: 'Tieni la mia',
      openNewer: 'Apri l’altra versione',
      ask: 'Aprire l’altra versione?',
      lost: 'Ciò che hai fatto qui dall’ultimo salvataggio andrà perso.',
    },
    replaceAsk: 'Sostituire questa presentazione?',
    replaceText: 'Resta tra le versioni, da dove puoi riprenderla.',
    replaceOk: 'Sostituisci',
    replaceUnsaved: 'Le tue ultime modifiche non sono ancora salvate. Riprova tra un attimo.',
    openAgain: 'Riapri la presentazione',
    exportMissing:
      '{{n}} file non {{n:è stato recuperato e manca|sono stati recuperati e mancano}} nell’esportazione.',
    exportSave: 'Salva comunque',
    slideText: 'Testo della diapositiva',
    textAtCaret: 'Testo in modifica',
    slideCanvas: 'Diapositiva {{n}} di {{count}}',
    stripFold: 'Nascondi le diapositive',
    stripActs: 'Azioni per la diapositiva {{n}}',
    stripAdd: 'Aggiungi dopo',
    stripUp: 'Sposta su',
    stripDown: 'Sposta giù',
    stripSkip: 'Salta durante la presentazione',
    stripSkipped: 'Saltata',
    stripMoved: 'Diapositiva spostata: {{n}} di {{count}}',
  },
});
