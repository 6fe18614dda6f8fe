import type { login as french } from '../fr/login.ts';
import { translationOf } from '../dictionary.ts';

export const login = translationOf<typeof french>()({
  title: 'Imparare e lavorare con gli agenti',
  lead: 'Fai una domanda, affida un lavoro e conserva tutto ciò che ne nasce.',
  language: 'Lingua',
  finish: 'Completa la registrazione',
  otherAccount: 'Usa un altro account',
  unreachable: 'Il servizio non risponde. Controlla la rete e riprova.',
  inBrowser: 'L’accesso prosegue nel browser…',
  openAgain: 'Riapri il browser',
  check: 'Ho finito',
  notYet: 'L’accesso non è ancora riuscito. Completalo nel browser.',
  unconfigured:
    'Questa versione di Dovrane non sa dove farti accedere. Quella completa è sul sito.',
  site: 'Sito di Dovrane',
  madeBy: 'Creato da',
  local: {
    title: 'Accedi a Dovrane',
    explanation:
      'Questo è un servizio locale che gira su questo computer. Basta un indirizzo e-mail: non viene inviato nulla e il tuo account resta qui.',
    email: 'Indirizzo e-mail',
    submit: 'Continua',
    invalidEmail: 'Inserisci un indirizzo e-mail completo, per esempio nome@esempio.ch.',
  },
});
