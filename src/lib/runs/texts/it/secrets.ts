import { translationOf } from '#lib/core/texts/dictionary.ts';
import type french from '../fr/secrets.ts';

export default translationOf<typeof french>()({
  interrupt: {
    secretRequest: 'L’agente ha bisogno di un segreto',
    secretRequestSite: 'Questo segreto apparterrà al sito',
    secretRequestSiteLink: 'Apri la pagina del sito',
    secretRequestHost: 'Serve per accedere a {{host}}.',
    secretRequestValue: 'Valore',
    secretRequestReplace: 'Nuovo valore',
    secretRequestHint:
      'Il valore finisce tra i tuoi segreti e non compare mai nella conversazione. I tuoi agenti potranno usarlo.',
    secretRequestSiteHint:
      'Il valore finisce tra i segreti del sito e non compare mai nella conversazione.',
    secretRequestDecline: 'Non darlo',
    secretRequestKeep: 'L’agente usa il valore che hai già salvato.',
    secretRequestSave: 'Salva il valore tra i tuoi segreti; poi l’agente prosegue.',
    secretRequestSiteSave: 'Salva il valore tra i segreti del sito; poi l’agente prosegue.',
  },
  vault: {
    refusal: {
      nameInvalid:
        'Usa lettere maiuscole, cifre e «_», senza cifre all’inizio, per esempio API_TOKEN.',
      nameReserved: 'Questo nome è già usato dall’ambiente degli agenti. Scegline un altro.',
      valueInvalid: 'Manca il valore.',
      valueTooLarge: 'Il valore supera i 32 KiB.',
      exists: 'Hai già un segreto con questo nome. Scegline un altro.',
      changedMeanwhile:
        'Questo segreto è appena stato modificato altrove. Scrivi di nuovo il valore per sostituirlo.',
      notFound: 'Questo segreto non esiste più.',
      tooMany: 'Hai raggiunto il numero massimo di segreti. Eliminane prima uno.',
      vaultUnavailable: 'In questo momento non si possono salvare segreti. Riprova tra poco.',
      gitHostInvalid: 'Questo nome di server Git non è valido.',
      gitHostImmutable: 'Il server Git di un segreto non può cambiare.',
      gitHostTaken: 'Un altro segreto serve già per questo server Git.',
      siteUnavailable:
        'Qui non si possono ancora salvare i segreti dei siti. Rifiuta, e l’agente proseguirà senza.',
      answerNotSent:
        'Il segreto è salvato, ma l’agente non è stato avvisato. Salva il valore ancora una volta.',
      failed: 'Non è andata a buon fine. Riprova.',
    },
  },
  chat: {
    pastedToken: {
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
    },
  },
});
