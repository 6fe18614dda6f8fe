import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/drafts.ts';

export default translationOf<typeof french>()({
  activity: {
    draftAlreadyLeft: 'Die E-Mail ist schon abgegangen.',
    draftCancel: 'Nicht senden',
    draftConversation: 'Ursprüngliche Nachricht',
    draftDiscarded: 'Der Entwurf liegt im Papierkorb.',
    draftFailedTitle: 'Mit dieser E-Mail stimmt etwas nicht',
    draftFormerAuthor: 'Diese Person ist nicht mehr dabei',
    draftLeavesSoon: 'Die E-Mail geht in wenigen Sekunden ab.',
    draftLeaving: 'Wird gesendet…',
    draftNeedsRecipient: 'Adresse fehlt',
    draftOriginalUnread: 'Die ursprüngliche Nachricht liess sich nicht lesen.',
    draftRestore: 'Wiederherstellen',
    draftSendingIn: 'Geht in {{n}} s ab',
    draftSendInterrupted:
      'Das Senden wurde unterbrochen; vielleicht ist die E-Mail abgegangen. Sehen Sie bei den gesendeten nach, bevor Sie es noch einmal versuchen.',
    draftSendRefused: 'Der Mailserver hat diese E-Mail abgelehnt.',
    draftSendUnavailable: 'Das Postfach ist nicht erreichbar. Die E-Mail ist nicht abgegangen.',
    draftSent: 'Gesendet',
    sendIsOwners: 'Nur wem der Entwurf gehört, kann ihn senden: {{owner}}',
  },
  compose: {
    connectMailbox: 'Einstellungen öffnen',
    draftSaved: 'Entwurf gespeichert',
    draftSaving: 'Wird gespeichert…',
    editingElsewhere: 'Sie schreiben diese E-Mail in einem Fenster.',
    forwarded: '---------- Weitergeleitete Nachricht ----------',
    largeSendConsent:
      'Dieses Postfach kann noch keine so grossen E-Mails senden. Erlauben Sie es, und versuchen Sie es dann noch einmal.',
    largeSendConsentAction: 'Grosse E-Mails erlauben',
    noMailbox: 'Um E-Mails zu schreiben, verbinden Sie zuerst ein Postfach.',
    openFailed: 'Der Editor liess sich nicht öffnen.',
    originalUnread:
      'Die ursprüngliche Nachricht liess sich nicht lesen. Ihre Antwort ginge ohne sie ab.',
    popOut: 'In einem Fenster schreiben',
    showHere: 'Hier anzeigen',
    wrote: 'Am {{when}} schrieb {{who}}:',
    wroteOnce: '{{who}} schrieb:',
  },
});
