import type { threadNotices as frenchNotices, threadPage as french } from '../fr/threadPage.ts';
import { translationOf } from '../dictionary.ts';

export const threadPage = translationOf<typeof french>()({
  newConversation: 'Neue Unterhaltung',
  pendingSay: {
    region: 'Nachrichten, die der Agent noch nicht gelesen hat',
    sending: 'Wird gesendet …',
    unread: 'Noch nicht gelesen',
    withdraw: 'Diese Nachricht zurücknehmen',
  },
  slash: {
    new: 'Eine neue Unterhaltung beginnen',
    stop: 'Den Agenten anhalten',
    play: 'Ein Beispielszenario vorspielen',
    playArgs: 'Szenario',
  },
  stopping: 'Wird angehalten',
  relaunchQuestion: 'Einen Agenten noch einmal damit beauftragen',
  backToQuestion: 'Zurück zu Ihrer Frage',
  toLatest: 'Zum Ende',
  emptyThread: 'Hier wurde noch nichts gesagt.',
  emptyThreadHint: 'Schreiben Sie unten, was der Agent tun soll.',
  archivedThread: 'Diese Unterhaltung ist archiviert.',
  threadGone: 'Diese Unterhaltung gibt es nicht',
  threadGoneHint: 'Sie wurde gelöscht oder gehört jemand anderem.',
  unreadable: 'Die Unterhaltung konnte nicht gelesen werden.',
  viewDetailed: 'Jeden Schritt zeigen',
  viewSimple: 'Schritte zusammenfassen',
  earlier: 'Frühere Nachrichten',
});

export const threadNotices = translationOf<typeof frenchNotices>()({
  sayTooLong:
    'Das ist zu lang für einen Agenten, der gerade arbeitet. Ihre Nachricht steht wieder im Textfeld.',
  sayStopping: 'Der Agent hält gerade an. Ihre Nachricht steht wieder im Textfeld.',
  sayAlreadyRead: 'Der Agent hat diese Nachricht schon gelesen.',
  sayWithdrawFailed:
    'Die Nachricht konnte nicht zurückgenommen werden. Versuchen Sie es gleich noch einmal.',
  signedOut:
    'Agenten arbeiten nur für angemeldete Personen. Melden Sie sich neu an und senden Sie Ihre Nachricht dann.',
  llmPreflightFailed: '{{agent}} ist nicht erreichbar: {{why}}',
  runStartFailed: 'Der Agent konnte nicht beginnen: {{why}}',
  threadWithdrawn: 'Diese Unterhaltung ist nicht mehr zugänglich.',
  unknownCommand: 'Den Befehl «{{command}}» gibt es nicht.',
  answeredAlready: 'Diese Frage ist schon beantwortet. Ihr Text steht wieder im Feld.',
  stopFailed: 'Der Agent konnte nicht angehalten werden. Versuchen Sie es gleich noch einmal.',
});
