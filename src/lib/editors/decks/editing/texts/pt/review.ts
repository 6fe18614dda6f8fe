import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/review.ts';

export default translationOf<typeof french>()({
  deckEditor: {
    pnlGoToSlide: 'Ir para o diapositivo {{n}}',
    pnlRevisionInsert: 'Adicionado',
    pnlRevisionDelete: 'Eliminado',
    pnlProposedBoxDeletion: 'Elemento a eliminar',
    pnlProposedSlideDeletion: 'Diapositivo a eliminar',
    anchorDeck: 'toda a apresentação',
    anchorShape: 'um elemento do diapositivo {{n}}',
    anchorWords: '«{{words}}»',
    discussion: 'Conversa',
    pnlNoMessageTitle: 'Nenhuma mensagem',
    pnlNoMessage: 'Todas as pessoas que abrirem esta apresentação leem o que escrever aqui.',
    pnlDovraneAssistant: 'Assistente Dovrane',
    pnlAnonymous: 'Anónimo',
    pnlChatReadOnly: 'Pode ler esta conversa, mas não escrever nela.',
    pnlWriteMessage: 'Escrever uma mensagem…',
    pnlNewMessage: 'Nova mensagem',
    pnlSend: 'Enviar',
  },
});
