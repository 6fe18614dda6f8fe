import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/composer.ts';

export default translationOf<typeof french>()({
  chat: {
    composer: {
      scope: {
        title: 'L’agente lavora su',
        deck: 'Tutta la presentazione',
        slide: 'Questa diapositiva',
        selection: 'L’elemento scelto',
      },
      start: 'Che cosa vuoi fare?',
      message: 'Scrivi un messaggio',
      say: 'Aggiungi qualcosa per l’agente',
      answer: 'Scrivi la tua risposta',
      sendAnswer: 'Invia la risposta',
      readOnly: 'Puoi leggere questa conversazione, ma non scriverci.',
      freedom: 'Modificare i file',
      attach: 'Allega',
      dictate: 'Detta',
      endDictation: 'Termina la dettatura',
      drop: 'Lascia qui i file',
      model: 'Modello',
      chosenModel: 'Modello: {{model}}',
      calibre: {
        nano: 'Nano, il più rapido',
        flash: 'Flash, per ogni giorno',
        max: 'Max, per i compiti difficili',
      },
      effort: 'Tempo per pensare',
      effortLevel: { low: 'Breve', medium: 'Normale', high: 'Lungo' },
    },
    permAuto: 'Lavorare da solo',
    permAutoSub: 'L’agente modifica i file senza chiedere.',
    permAskEdits: 'Chiedere prima di modificare',
    permAskEditsSub: 'L’agente chiede prima di modificare un file.',
    signInAgain: {
      message: 'Accedi di nuovo per inviare questo messaggio. Il testo resta qui.',
      start: 'Accedi di nuovo per iniziare questa conversazione. Il testo resta qui.',
      act: 'Accedi di nuovo',
      failed: 'L’accesso non è riuscito. Riprova tra un momento.',
    },
  },
  slashMenu: { paletteLabel: 'Comandi' },
  refPalette: { anchor: 'Scorciatoia', noSlide: 'Nessuna diapositiva' },
});
