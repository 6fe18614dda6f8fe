import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()({
  artifactPanel: {
    documentLeaveTitle: 'Salvare le modifiche?',
    documentLeaveText: 'Questo documento ha modifiche non ancora salvate.',
    documentLeaveKeep: 'Continua a modificare',
    documentLeaveDiscard: 'Scarta',
    documentSave: 'Salva',
    documentDone: 'Fatto',
    documentZoneLeave: 'Fatto',
    documentStatus: {
      conflict: 'Non salvato: il documento è stato modificato altrove.',
      failed: 'Non salvato. Riprova tra un momento.',
    },
  },
  documents: {
    commentWhole: 'Tutto il documento',
    commentPassage: '«{{quote}}»',
    newDocument: 'Documento',
    untitledDocument: 'Documento senza titolo',
    newText: 'Testo',
    untitledText: 'Testo senza titolo',
    unreadableBlock: 'Questa parte del documento non può essere mostrata qui. Resta nel file.',
    tableTooLarge: 'Questa tabella è troppo grande per essere mostrata qui. Resta nel file.',
    unshown: {
      picture: 'Immagine',
      shape: 'Disegno',
      chart: 'Grafico',
      diagram: 'Diagramma',
      object: 'Oggetto',
    },
    showSheets: 'Mostra i fogli',
    emptyField: 'Fai clic per scrivere',
    protected: 'Protetto dalle modifiche',
    final: 'Contrassegnato come finale',
    signed: 'Firmato',
  },
});
