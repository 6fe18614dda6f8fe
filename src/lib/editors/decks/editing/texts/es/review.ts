import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/review.ts';

export default translationOf<typeof french>()({
  deckEditor: {
    pnlGoToSlide: 'Ir a la diapositiva {{n}}',
    pnlRevisionInsert: 'Añadido',
    pnlRevisionDelete: 'Eliminado',
    pnlProposedBoxDeletion: 'Elemento por eliminar',
    pnlProposedSlideDeletion: 'Diapositiva por eliminar',
    anchorDeck: 'toda la presentación',
    anchorShape: 'un elemento de la diapositiva {{n}}',
    anchorWords: '«{{words}}»',
    discussion: 'Conversación',
    pnlNoMessageTitle: 'Ningún mensaje',
    pnlNoMessage: 'Todas las personas que abran esta presentación leerán lo que escribas aquí.',
    pnlDovraneAssistant: 'Asistente Dovrane',
    pnlAnonymous: 'Anónimo',
    pnlChatReadOnly: 'Puedes leer esta conversación, pero no escribir en ella.',
    pnlWriteMessage: 'Escribir un mensaje…',
    pnlNewMessage: 'Mensaje nuevo',
    pnlSend: 'Enviar',
  },
});
