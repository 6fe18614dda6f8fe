import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()({
  chat: {
    dictation: {
      asking: 'Consenti il microfono',
      listening: 'In ascolto',
      elsewhere: 'Dettatura per un’altra conversazione',
      writing: 'Scrivo quello che hai detto…',
      fault: {
        refused: 'Il microfono è bloccato. Consentilo per questa pagina nel browser, poi riprova.',
        noMicrophone: 'Nessun microfono utilizzabile. Collegane uno, poi riprova.',
        unheard: 'Non si è sentito nulla. Controlla il microfono, poi parla un po’ più a lungo.',
        cut: 'Un passaggio era troppo lungo: la fine non è stata scritta.',
        lost: 'Una parte di quello che hai detto non è stata scritta. Manca dove vedi […].',
      },
    },
  },
  media: {
    transcribe: {
      tooLong: 'L’audio dura più di {{minutes}} minuti.',
      noAudio: 'Non si sente parlare nessuno.',
      unavailable: 'La trascrizione non è disponibile al momento. Riprova più tardi.',
      failed: 'Non è stato possibile trascrivere l’audio.',
    },
  },
});
