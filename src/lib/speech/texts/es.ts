import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()({
  chat: {
    dictation: {
      asking: 'Permite el micrófono',
      listening: 'Te escucho',
      elsewhere: 'Dictado para otra conversación',
      writing: 'Escribiendo lo que has dicho…',
      fault: {
        refused:
          'El micrófono está bloqueado. Permítelo para esta página en tu navegador e inténtalo de nuevo.',
        noMicrophone: 'No se puede usar ningún micrófono. Conecta uno e inténtalo de nuevo.',
        unheard: 'No se ha oído nada. Revisa tu micrófono y habla un poco más.',
        cut: 'Un pasaje era demasiado largo: su final no se ha escrito.',
        lost: 'Una parte de lo que has dicho no se ha podido escribir. Falta donde ves […].',
      },
    },
  },
  media: {
    transcribe: {
      tooLong: 'El audio dura más de {{minutes}} minutos.',
      noAudio: 'No se oye hablar a nadie.',
      unavailable: 'La transcripción no está disponible ahora mismo. Inténtalo más tarde.',
      failed: 'No se ha podido transcribir el audio.',
    },
  },
});
