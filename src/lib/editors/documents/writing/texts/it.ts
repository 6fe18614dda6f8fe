import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()({
  documentEditor: {
    text: 'Testo del documento',
    howToLeave: 'Esc, poi Tab, esce dalla pagina.',
    waiting: 'Ciò che scrivi apparirà appena l’editor sarà pronto.',
    noPicture: 'Questa non è un’immagine che si possa mostrare qui.',
    refused: {
      readOnly: 'Questa parte del documento non può essere modificata.',
      lineBreak: 'Un campo del modulo non accetta interruzioni di riga.',
      sectionEnd:
        'Nella selezione finisce una sezione, e la sua fine deve restare. Seleziona solo ciò che sta prima o dopo.',
      trackedTable:
        'Le modifiche nelle tabelle non possono essere tracciate. Disattiva «Traccia le modifiche» per scrivere qui.',
    },
    note: 'Nota {{number}}',
    plainNote: 'Nota',
    deleteNote: 'Elimina la nota',
    noteDone: 'Fatto',
    unreadableBlockInFile: '[Questa parte non è stata salvata]',
    touch: {
      label: 'Testo selezionato',
      cut: 'Taglia',
      copy: 'Copia',
      paste: 'Incolla',
      refused: 'Il tuo browser non lo consente qui. Usa la tastiera.',
    },
    previousPage: 'Pagina precedente',
    nextPage: 'Pagina successiva',
    pageOf: 'Pagina {{page}} di {{count}}',
    zone: {
      header: 'Intestazione',
      footer: 'Piè di pagina',
      firstHeader: 'Intestazione della prima pagina',
      firstFooter: 'Piè di pagina della prima pagina',
      evenHeader: 'Intestazione delle pagine pari',
      evenFooter: 'Piè di pagina delle pagine pari',
      howToLeave: 'Esc riporta al testo.',
    },
    find: {
      label: 'Trova',
      both: 'Trova e sostituisci',
      previous: 'Risultato precedente',
      next: 'Risultato successivo',
      close: 'Chiudi la ricerca',
      none: 'Nessun risultato',
      count: '{{at}} di {{count}}',
      matchCase: 'Distingui maiuscole e minuscole',
      wholeWord: 'Parola intera',
      replacement: 'Sostituisci con',
      replace: 'Sostituisci',
      replaceAll: 'Sostituisci tutto',
      replaced: '{{n}} {{n:sostituzione|sostituzioni}}.',
      left: '{{n}} {{n:risultato non sostituito|risultati non sostituiti}}.',
    },
    ruler: {
      label: 'Righello',
      marginLeft: 'Margine sinistro',
      marginRight: 'Margine destro',
      firstLine: 'Rientro della prima riga',
      indentLeft: 'Rientro a sinistra',
      indentRight: 'Rientro a destra',
      cm: 'cm',
    },
  },
});
