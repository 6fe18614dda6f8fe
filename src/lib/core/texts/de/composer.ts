import type { composer as composerFrench, slashMenu as slashMenuFrench } from '../fr/composer.ts';
import { translationOf } from '../dictionary.ts';

export const composer = translationOf<typeof composerFrench>()({
  composer: {
    start: 'Was möchten Sie tun?',
    message: 'Nachricht schreiben',
    say: 'Dem Agenten etwas dazusagen',
    answer: 'Ihre Antwort schreiben',
    sendAnswer: 'Antwort senden',
    readOnly: 'Sie können diese Unterhaltung lesen, aber nicht darin schreiben.',
    freedom: 'Dateien ändern',
    model: 'Modell',
    chosenModel: 'Modell: {{model}}',
    calibre: {
      nano: 'Nano, das schnellste',
      flash: 'Flash, für jeden Tag',
      max: 'Max, für schwierige Aufgaben',
    },
    effort: 'Bedenkzeit',
    effortLevel: {
      low: 'Kurz',
      medium: 'Üblich',
      high: 'Lang',
    },
    memory: {
      title: 'Erinnerungen in dieser Unterhaltung',
      on: 'Nutzen und ergänzen',
      off: 'Nicht nutzen',
      offInSettings: 'Das Gedächtnis ist in Ihren Einstellungen ausgeschaltet.',
      heldBy: '{{who}} hat sie für diese Unterhaltung ausgeschaltet.',
    },
  },
  meters: {
    context: 'Noch Platz',
    contextTitle: 'Was der Agent im Kopf behalten kann',
    contextFresh: 'alles frei',
    valueFree: '{{percent}} %',
    contextLeft: '{{name}}: {{percent}} %',
    contextTokens: '{{used}} von {{window}} Tokens belegt',
  },
  signInAgain: {
    message: 'Melden Sie sich neu an, um diese Nachricht zu senden. Ihr Text bleibt hier.',
    start: 'Melden Sie sich neu an, um diese Unterhaltung zu beginnen. Ihr Text bleibt hier.',
    act: 'Neu anmelden',
    failed: 'Die Anmeldung ist nicht gelungen. Versuchen Sie es gleich noch einmal.',
  },
});

export const slashMenu = translationOf<typeof slashMenuFrench>()({
  paletteLabel: 'Befehle',
});
