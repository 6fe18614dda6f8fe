import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()({
  chat: {
    dictation: {
      asking: 'Permita o microfone',
      listening: 'À escuta',
      elsewhere: 'Ditado para outra conversa',
      writing: 'A escrever o que disse…',
      fault: {
        refused:
          'O microfone está bloqueado. Permita-o para esta página no navegador e tente novamente.',
        noMicrophone: 'Nenhum microfone disponível. Ligue um e tente novamente.',
        unheard: 'Não se ouviu nada. Verifique o microfone e fale um pouco mais.',
        cut: 'Uma passagem era demasiado longa: o fim não foi escrito.',
        lost: 'Uma parte do que disse não pôde ser escrita. Falta onde está […].',
      },
    },
  },
  media: {
    transcribe: {
      tooLong: 'O som dura mais de {{minutes}} minutos.',
      noAudio: 'Não se ouve ninguém a falar.',
      unavailable: 'A transcrição não está disponível de momento. Tente mais tarde.',
      failed: 'Não foi possível transcrever o som.',
    },
  },
});
