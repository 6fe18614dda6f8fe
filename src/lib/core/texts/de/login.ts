import type { login as french } from '../fr/login.ts';
import { translationOf } from '../dictionary.ts';

export const login = translationOf<typeof french>()({
  title: 'Mit Agenten lernen und arbeiten',
  lead: 'Stellen Sie eine Frage, geben Sie eine Aufgabe ab, und behalten Sie alles, was daraus entsteht.',
  language: 'Sprache',
  finish: 'Registrierung abschliessen',
  otherAccount: 'Anderes Konto verwenden',
  unreachable: 'Der Dienst antwortet nicht. Prüfen Sie Ihr Netzwerk und versuchen Sie es erneut.',
  inBrowser: 'Die Anmeldung geht in Ihrem Browser weiter…',
  openAgain: 'Browser erneut öffnen',
  check: 'Ich bin fertig',
  notYet: 'Sie sind noch nicht angemeldet. Schliessen Sie die Anmeldung in Ihrem Browser ab.',
  unconfigured:
    'Diese Version von Dovrane weiss nicht, wo sie Sie anmelden soll. Die vollständige finden Sie auf der Website.',
  site: 'Website von Dovrane',
  madeBy: 'Entwickelt von',
  local: {
    title: 'Bei Dovrane anmelden',
    explanation:
      'Dies ist ein lokaler Dienst auf diesem Computer. Eine E-Mail-Adresse genügt: Es wird nichts verschickt, und Ihr Konto bleibt hier.',
    email: 'E-Mail-Adresse',
    submit: 'Weiter',
    invalidEmail: 'Geben Sie eine vollständige E-Mail-Adresse ein, zum Beispiel name@beispiel.ch.',
  },
});
