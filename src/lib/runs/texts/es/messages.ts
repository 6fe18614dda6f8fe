import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/messages.ts';

export default translationOf<typeof french>()({
  chat: {
    handedOffBy: 'Traspasado por {{assistant}}',
    commentedOn: 'Sobre «{{title}}»',
    messageMore: 'Mostrar todo',
    messageLess: 'Mostrar menos',
    messagePending: 'Enviando',
    copyMessage: 'Copiar el mensaje',
    copyAnswer: 'Copiar la respuesta',
    inspectRunHint: 'Ver cómo surgió esta respuesta',
    previousAnswer: 'Respuesta anterior',
    nextAnswer: 'Respuesta siguiente',
    answerVariantLabel: 'Respuesta {{index}} de {{total}}',
    unreadableRow: 'Esta parte de la conversación no se puede mostrar.',
    mutation: {
      changed: 'Ha modificado',
      undone: 'Cambio deshecho:',
      document: 'un documento',
      version: 'versión {{n}}',
    },
    chip: {
      building: 'En preparación',
      failed: 'Fallido',
      ready: 'Listo',
      site: 'Sitio',
      file: 'Archivo',
      artifact: 'Documento',
    },
    question: { answered: 'Respuesta: {{answer}}' },
    relaunchQuestion: 'Volver a encargar esto a un agente',
  },
  media: {
    readAloud: 'Leer en voz alta',
    stopReading: 'Detener la lectura',
  },
  memory: {
    line: {
      offThread: 'La memoria está desactivada en esta conversación.',
      offPerson: 'La memoria está desactivada.',
      openSettings: 'Ajustes de la memoria',
      used: '{{n:Recuerdo usado|Recuerdos usados}}:',
      kept: 'Memorizado para otras conversaciones:',
      gone: 'un recuerdo borrado desde entonces',
    },
  },
});
