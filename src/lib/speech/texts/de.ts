import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()({
  chat: {
    dictation: {
      asking: 'Erlauben Sie das Mikrofon',
      listening: 'Ich höre zu',
      elsewhere: 'Diktat für eine andere Unterhaltung',
      writing: 'Ihre Worte werden aufgeschrieben…',
      fault: {
        refused:
          'Das Mikrofon ist gesperrt. Erlauben Sie es für diese Seite in Ihrem Browser und versuchen Sie es erneut.',
        noMicrophone:
          'Kein Mikrofon ist verfügbar. Schliessen Sie eines an und versuchen Sie es erneut.',
        unheard: 'Es war nichts zu hören. Prüfen Sie Ihr Mikrofon und sprechen Sie etwas länger.',
        cut: 'Ein Abschnitt war zu lang: Sein Ende wurde nicht aufgeschrieben.',
        lost: 'Ein Teil Ihrer Worte konnte nicht aufgeschrieben werden. Er fehlt dort, wo […] steht.',
      },
    },
  },
  media: {
    transcribe: {
      tooLong: 'Der Ton dauert länger als {{minutes}} Minuten.',
      noAudio: 'Darin ist niemand zu hören, der spricht.',
      unavailable:
        'Gesprochenes kann gerade nicht aufgeschrieben werden. Versuchen Sie es später noch einmal.',
      failed: 'Der Ton konnte nicht aufgeschrieben werden.',
    },
  },
});
