import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/messages.ts';

export default translationOf<typeof french>()({
  chat: {
    handedOffBy: 'Transmitido por {{assistant}}',
    commentedOn: 'Sobre «{{title}}»',
    messageMore: 'Mostrar tudo',
    messageLess: 'Mostrar menos',
    messagePending: 'A enviar',
    copyMessage: 'Copiar a mensagem',
    copyAnswer: 'Copiar a resposta',
    inspectRunHint: 'Ver como surgiu esta resposta',
    previousAnswer: 'Resposta anterior',
    nextAnswer: 'Resposta seguinte',
    answerVariantLabel: 'Resposta {{index}} de {{total}}',
    unreadableRow: 'Não é possível mostrar esta parte da conversa.',
    mutation: {
      changed: 'Alterou',
      undone: 'Alteração anulada:',
      document: 'um documento',
      version: 'versão {{n}}',
    },
    chip: {
      building: 'Em preparação',
      failed: 'Falhou',
      ready: 'Pronto',
      site: 'Site',
      file: 'Ficheiro',
      artifact: 'Documento',
    },
    question: { answered: 'Resposta: {{answer}}' },
    relaunchQuestion: 'Confiar de novo este pedido a um agente',
  },
  media: {
    readAloud: 'Ler em voz alta',
    stopReading: 'Parar a leitura',
  },
  memory: {
    line: {
      offThread: 'A memória está desativada nesta conversa.',
      offPerson: 'A memória está desativada.',
      openSettings: 'Definições da memória',
      used: '{{n:Memória usada|Memórias usadas}}:',
      kept: 'Memorizado para outras conversas:',
      gone: 'uma memória apagada entretanto',
    },
  },
});
