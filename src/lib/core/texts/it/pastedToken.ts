import type { pastedToken as french } from '../fr/pastedToken.ts';
import { translationOf } from '../dictionary.ts';

export const pastedToken = translationOf<typeof french>()({
  title: 'Hai incollato un segreto: {{kind}}',
  what: 'Tienilo fuori dalla conversazione:',
  itemVault: 'Il valore finisce tra i tuoi segreti, dove i tuoi agenti possono usarlo.',
  itemMessage: 'Nel messaggio c’è solo il suo nome.',
  name: 'Nome del segreto',
  nameHint: 'Lettere maiuscole, cifre e «_».',
  keep: 'Tieni come segreto',
  paste: 'Incolla lo stesso',
  kind: {
    apiKey: 'chiave API',
    gitToken: 'token di accesso Git',
    cloudKey: 'chiave di accesso al cloud',
    chatToken: 'token di messaggistica',
    paymentKey: 'chiave di pagamento',
    webToken: 'token di sessione',
    privateKey: 'chiave privata',
  },
});
