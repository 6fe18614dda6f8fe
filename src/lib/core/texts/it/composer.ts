import type { composer as composerFrench, slashMenu as slashMenuFrench } from '../fr/composer.ts';
import { translationOf } from '../dictionary.ts';

export const composer = translationOf<typeof composerFrench>()({
  composer: {
    start: 'Che cosa vuoi fare?',
    message: 'Scrivi un messaggio',
    say: 'Aggiungi qualcosa per l’agente',
    answer: 'Scrivi la tua risposta',
    sendAnswer: 'Invia la risposta',
    readOnly: 'Puoi leggere questa conversazione, ma non scriverci.',
    freedom: 'Modificare i file',
    model: 'Modello',
    chosenModel: 'Modello: {{model}}',
    calibre: {
      nano: 'Nano, il più rapido',
      flash: 'Flash, per ogni giorno',
      max: 'Max, per i compiti difficili',
    },
    effort: 'Tempo per pensare',
    effortLevel: {
      low: 'Breve',
      medium: 'Normale',
      high: 'Lungo',
    },
    memory: {
      title: 'Ricordi in questa conversazione',
      on: 'Usa e aggiungi',
      off: 'Non usare',
      offInSettings: 'La memoria è disattivata nelle tue impostazioni.',
      heldBy: '{{who}} li ha disattivati per questa conversazione.',
    },
  },
  meters: {
    context: 'Spazio rimasto',
    contextTitle: 'Quello che l’agente può tenere a mente',
    contextFresh: 'tutto libero',
    valueFree: '{{percent}}%',
    contextLeft: '{{name}}: {{percent}}%',
    contextTokens: '{{used}} token usati su {{window}}',
  },
  signInAgain: {
    message: 'Accedi di nuovo per inviare questo messaggio. Il testo resta qui.',
    start: 'Accedi di nuovo per iniziare questa conversazione. Il testo resta qui.',
    act: 'Accedi di nuovo',
    failed: 'L’accesso non è riuscito. Riprova tra un momento.',
  },
});

export const slashMenu = translationOf<typeof slashMenuFrench>()({
  paletteLabel: 'Comandi',
});
