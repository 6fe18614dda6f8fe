import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/composer.ts';

export default translationOf<typeof french>()({
  chat: {
    composer: {
      scope: {
        title: 'Der Agent arbeitet an',
        deck: 'Der ganzen Präsentation',
        slide: 'Dieser Folie',
        selection: 'Dem gewählten Element',
      },
      start: 'Was möchten Sie tun?',
      message: 'Nachricht schreiben',
      say: 'Dem Agenten etwas dazusagen',
      answer: 'Ihre Antwort schreiben',
      sendAnswer: 'Antwort senden',
      readOnly: 'Sie können diese Unterhaltung lesen, aber nicht darin schreiben.',
      freedom: 'Dateien ändern',
      attach: 'Anhängen',
      dictate: 'Diktieren',
      endDictation: 'Diktat beenden',
      drop: 'Dateien hier ablegen',
      model: 'Modell',
      chosenModel: 'Modell: {{model}}',
      calibre: {
        nano: 'Nano, das schnellste',
        flash: 'Flash, für jeden Tag',
        max: 'Max, für schwierige Aufgaben',
      },
      effort: 'Bedenkzeit',
      effortLevel: { low: 'Kurz', medium: 'Üblich', high: 'Lang' },
    },
    permAuto: 'Selbstständig arbeiten',
    permAutoSub: 'Der Agent ändert Dateien, ohne zu fragen.',
    permAskEdits: 'Vor Änderungen fragen',
    permAskEditsSub: 'Der Agent fragt, bevor er eine Datei ändert.',
    signInAgain: {
      message: 'Melden Sie sich neu an, um diese Nachricht zu senden. Ihr Text bleibt hier.',
      start: 'Melden Sie sich neu an, um diese Unterhaltung zu beginnen. Ihr Text bleibt hier.',
      act: 'Neu anmelden',
      failed: 'Die Anmeldung ist nicht gelungen. Versuchen Sie es gleich noch einmal.',
    },
  },
  slashMenu: { paletteLabel: 'Befehle' },
  refPalette: { anchor: 'Kürzel', noSlide: 'Keine Folie' },
});
