import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/drafts.ts';

export default translationOf<typeof french>()({
  activity: {
    draftAlreadyLeft: 'L’e-mail è già partita.',
    draftCancel: 'Non inviare',
    draftConversation: 'Messaggio originale',
    draftDiscarded: 'La bozza è nel cestino.',
    draftFailedTitle: 'C’è un problema con questa e-mail',
    draftFormerAuthor: 'Questa persona non c’è più',
    draftLeavesSoon: 'L’e-mail parte tra pochi secondi.',
    draftLeaving: 'Invio in corso…',
    draftNeedsRecipient: 'manca l’indirizzo',
    draftOriginalUnread: 'Non è stato possibile leggere il messaggio originale.',
    draftRestore: 'Ripristina',
    draftSendingIn: 'Parte tra {{n}} s',
    draftSendInterrupted:
      'L’invio è stato interrotto e l’e-mail potrebbe essere partita. Guarda tra quelle inviate prima di riprovare.',
    draftSendRefused: 'Il server di posta ha rifiutato questa e-mail.',
    draftSendUnavailable: 'La casella non è raggiungibile. L’e-mail non è partita.',
    draftSent: 'Inviata',
    sendIsOwners: 'Solo a chi appartiene la bozza può inviarla: {{owner}}',
  },
  compose: {
    connectMailbox: 'Apri le impostazioni',
    draftSaved: 'Bozza salvata',
    draftSaving: 'Salvataggio…',
    editingElsewhere: 'Stai scrivendo questa e-mail in una finestra.',
    forwarded: '---------- Messaggio inoltrato ----------',
    largeSendConsent:
      'Questa casella non può ancora inviare e-mail così grandi. Autorizzala, poi riprova.',
    largeSendConsentAction: 'Autorizza le e-mail grandi',
    noMailbox: 'Per scrivere e-mail, collega prima una casella.',
    openFailed: 'Non è stato possibile aprire l’editor.',
    originalUnread:
      'Non è stato possibile leggere il messaggio originale. La tua risposta partirebbe senza.',
    popOut: 'Scrivi in una finestra',
    showHere: 'Mostra qui',
    wrote: 'Il {{when}}, {{who}} ha scritto:',
    wroteOnce: '{{who}} ha scritto:',
  },
});
