import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()({
  lessonReview: {
    added: 'Añadido',
    deleted: 'Eliminado',
    replaced: 'Sustituido',
    parted: 'Separado',
    notRecorded: 'Lo que se cambia aquí dentro no se registra.',
    goto: 'Ir a este cambio',
    suggest: 'Sugerir',
    suggested: 'Sugerencia',
    placeGone: 'El lugar de esta sugerencia ya no existe',
    insteadOf: 'En lugar de «{{words}}»',
    putHere: 'Añadir aquí',
    oneBlock: 'Elija palabras de un solo párrafo.',

    discussion: 'Conversación',
    notificationsN: 'Notificaciones: {{n}}',
    noMessage: 'Aún no hay mensajes',
    discussionHint: 'Quien abre esta lección para escribirla lee lo que se dice aquí.',
    onlyRead: 'Solo participa en la conversación quien puede escribir la lección.',
    message: 'Mensaje',
    writeMessage: 'Escribir a los demás…',
    send: 'Enviar',
  },
});
