import { translationOf } from '#lib/core/texts/dictionary.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()({
  documents: {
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
      equation: 'Equazione',
      object: 'Oggetto',
    },
    emptyField: 'Fai clic per scrivere',
    protected: 'Protetto dalle modifiche',
    final: 'Contrassegnato come finale',
    signed: 'Firmato',
  },
});
