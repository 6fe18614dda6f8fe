import type { threadNotices as frenchNotices, threadPage as french } from '../fr/threadPage.ts';
import { translationOf } from '../dictionary.ts';

export const threadPage = translationOf<typeof french>()({
  newConversation: 'Nueva conversación',
  pendingSay: {
    region: 'Mensajes que el agente aún no ha leído',
    sending: 'Enviando…',
    unread: 'Aún sin leer',
    withdraw: 'Retirar este mensaje',
  },
  slash: {
    new: 'Empezar una conversación nueva',
    stop: 'Detener al agente',
    play: 'Representar un escenario de ejemplo',
    playArgs: 'escenario',
  },
  stopping: 'Deteniéndose',
  relaunchQuestion: 'Volver a encargar esto a un agente',
  backToQuestion: 'Volver a tu pregunta',
  toLatest: 'Ir al final',
  emptyThread: 'Aquí todavía no se ha dicho nada.',
  emptyThreadHint: 'Escribe abajo lo que debe hacer el agente.',
  archivedThread: 'Esta conversación está archivada.',
  threadGone: 'Esta conversación no existe',
  threadGoneHint: 'Se eliminó o pertenece a otra persona.',
  unreadable: 'No se ha podido leer la conversación.',
  viewDetailed: 'Mostrar cada paso',
  viewSimple: 'Resumir los pasos',
  earlier: 'Mensajes anteriores',
});

export const threadNotices = translationOf<typeof frenchNotices>()({
  sayTooLong:
    'Es demasiado largo para un agente que está trabajando. Tu mensaje vuelve a estar en el campo de texto.',
  sayStopping: 'El agente se está deteniendo. Tu mensaje vuelve a estar en el campo de texto.',
  sayAlreadyRead: 'El agente ya ha leído este mensaje.',
  sayWithdrawFailed: 'No se ha podido retirar el mensaje. Inténtalo de nuevo en un momento.',
  signedOut:
    'Los agentes solo trabajan para quien ha iniciado sesión. Inicia sesión de nuevo y envía tu mensaje.',
  llmPreflightFailed: 'No se puede contactar con {{agent}}: {{why}}',
  runStartFailed: 'El agente no ha podido empezar: {{why}}',
  threadWithdrawn: 'Esta conversación ya no está disponible.',
  unknownCommand: 'El comando «{{command}}» no existe.',
  answeredAlready: 'Esta pregunta ya tiene respuesta. Tu texto vuelve a estar en el campo.',
  stopFailed: 'No se ha podido detener al agente. Inténtalo de nuevo en un momento.',
});
