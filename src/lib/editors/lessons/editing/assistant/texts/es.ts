import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()({
  lessonAssistant: {
    assistantFlow: '¿Qué puedo escribir para ti?',
    assistantHint: 'Pide, por ejemplo, preguntas sobre esta sección o un texto más sencillo.',
    assistantAsk: 'Preguntar al asistente',
    assistantOffline: 'El asistente no está disponible',
    assistantEmptyReply: 'Hecho, sin nada que añadir.',
    assistantFailed: '(error del asistente)',
    send: 'Enviar',
    conversation: 'Abrir la conversación',
    asks: 'El asistente espera tu respuesta en la conversación.',
    writing: 'El asistente está trabajando…',
  },
});
