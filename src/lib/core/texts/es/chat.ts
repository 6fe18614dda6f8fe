import type { chat as french } from '../fr/chat.ts';
import { translationOf } from '../dictionary.ts';

export const chat = translationOf<typeof french>()({
  threadAsset: {
    'not-kept-by-the-thread': 'Esta conversación no ha conservado el archivo.',
    'not-addressable-here': 'Este archivo está en otro dispositivo y no se puede abrir aquí.',
    'not-pushed-yet':
      'El agente todavía no ha entregado este archivo. Vuelve a intentarlo en un momento.',
    'storage-unreachable':
      'El almacenamiento de archivos no responde. Vuelve a intentarlo en un momento.',
  },
  notice: {
    runStartRefusals: {
      'thread-runs-on-owner-device':
        'Los agentes de esta conversación solo trabajan en el dispositivo de su propietario.',
      'device-gone': 'El dispositivo en el que trabajaba esta conversación ya no está conectado.',
    },
  },
});
