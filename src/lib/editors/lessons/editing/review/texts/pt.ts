import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()({
  lessonReview: {
    added: 'Adicionado',
    deleted: 'Eliminado',
    replaced: 'Substituído',
    parted: 'Separado',
    notRecorded: 'O que é alterado aqui dentro não fica registado.',
    goto: 'Ir para esta alteração',
    suggest: 'Sugerir',
    suggested: 'Sugestão',
    placeGone: 'O lugar desta sugestão já não existe',
    insteadOf: 'Em vez de «{{words}}»',
    putHere: 'Adicionar aqui',
    oneBlock: 'Escolha palavras de um único parágrafo.',

    discussion: 'Discussão',
    notificationsN: 'Notificações: {{n}}',
    noMessage: 'Ainda não há mensagens',
    discussionHint: 'Quem abre esta lição para a escrever lê o que se diz aqui.',
    onlyRead: 'Só participa na discussão quem pode escrever a lição.',
    message: 'Mensagem',
    writeMessage: 'Escrever aos outros…',
    send: 'Enviar',
  },
});
