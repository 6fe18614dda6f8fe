import type { threadNotices as frenchNotices, threadPage as french } from '../fr/threadPage.ts';
import { translationOf } from '../dictionary.ts';

export const threadPage = translationOf<typeof french>()({
  newConversation: 'Nova conversa',
  pendingSay: {
    region: 'Mensagens que o agente ainda não leu',
    sending: 'A enviar…',
    unread: 'Ainda por ler',
    withdraw: 'Retirar esta mensagem',
  },
  slash: {
    new: 'Começar uma nova conversa',
    stop: 'Parar o agente',
    play: 'Representar um cenário de exemplo',
    playArgs: 'cenário',
  },
  stopping: 'A parar',
  relaunchQuestion: 'Confiar de novo este pedido a um agente',
  backToQuestion: 'Voltar à pergunta',
  toLatest: 'Ir para o fim',
  emptyThread: 'Ainda nada foi dito aqui.',
  emptyThreadHint: 'Basta escrever abaixo o que o agente deve fazer.',
  archivedThread: 'Esta conversa está arquivada.',
  threadGone: 'Esta conversa não existe',
  threadGoneHint: 'Foi eliminada ou pertence a outra pessoa.',
  unreadable: 'Não foi possível ler a conversa.',
  viewDetailed: 'Mostrar cada passo',
  viewSimple: 'Resumir os passos',
  earlier: 'Mensagens anteriores',
});

export const threadNotices = translationOf<typeof frenchNotices>()({
  sayTooLong:
    'É demasiado longo para um agente a trabalhar. A mensagem está de novo no campo de texto.',
  sayStopping: 'O agente está a parar. A mensagem está de novo no campo de texto.',
  sayAlreadyRead: 'O agente já leu esta mensagem.',
  sayWithdrawFailed: 'Não foi possível retirar a mensagem. Convém tentar de novo daqui a pouco.',
  signedOut:
    'Os agentes só trabalham com a sessão iniciada. É preciso iniciar sessão de novo e depois enviar a mensagem.',
  llmPreflightFailed: 'Não é possível contactar {{agent}}: {{why}}',
  runStartFailed: 'O agente não conseguiu começar: {{why}}',
  threadWithdrawn: 'Esta conversa já não está acessível.',
  unknownCommand: 'O comando «{{command}}» não existe.',
  answeredAlready: 'Esta pergunta já tem resposta. O texto está de novo no campo.',
  stopFailed: 'Não foi possível parar o agente. Convém tentar de novo daqui a pouco.',
});
