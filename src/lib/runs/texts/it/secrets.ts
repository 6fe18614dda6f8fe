import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/secrets.ts';

export default translationOf<typeof french>()({
  interrupt: {
    secretRequest: 'L’agente ha bisogno di credenziali',
    secretRequestSite: 'Queste credenziali apparterranno al sito',
    secretRequestSiteLink: 'Apri la pagina del sito',
    secretRequestHost: 'Servono per accedere a {{host}}.',
    secretRequestValue: 'Valore',
    secretRequestReplace: 'Nuovo valore',
    secretRequestHint:
      'Il valore finisce tra le tue credenziali e non compare mai nella conversazione. I tuoi agenti potranno usarlo.',
    secretRequestSiteHint:
      'Il valore finisce tra le credenziali del sito e non compare mai nella conversazione.',
    secretRequestDecline: 'Non darlo',
    secretRequestKeep: 'L’agente usa il valore che hai già salvato.',
    secretRequestSave: 'Salva il valore tra le tue credenziali; poi l’agente prosegue.',
    secretRequestSiteSave: 'Salva il valore tra le credenziali del sito; poi l’agente prosegue.',
  },
  chat: {
    pastedToken: {
      title: 'Hai incollato delle credenziali: {{kind}}',
      what: 'Tienile fuori dalla conversazione:',
      itemVault: 'Il valore finisce tra le tue credenziali, dove i tuoi agenti possono usarlo.',
      itemMessage: 'Nel messaggio c’è solo il loro nome.',
      name: 'Nome delle credenziali',
      nameHint: 'Lettere maiuscole, cifre e «_».',
      keep: 'Salva tra le credenziali',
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
    },
  },
});
