import type { threadNotices as frenchNotices, threadPage as french } from '../fr/threadPage.ts';
import { translationOf } from '../dictionary.ts';

export const threadPage = translationOf<typeof french>()({
  newConversation: 'Nuova conversazione',
  pendingSay: {
    region: 'Messaggi che l’agente non ha ancora letto',
    sending: 'Invio…',
    unread: 'Non ancora letto',
    withdraw: 'Riprendi questo messaggio',
  },
  slash: {
    new: 'Inizia una nuova conversazione',
    stop: 'Ferma l’agente',
    play: 'Fai recitare uno scenario di esempio',
    playArgs: 'scenario',
  },
  stopping: 'In arresto',
  relaunchQuestion: 'Affida di nuovo questa richiesta a un agente',
  backToQuestion: 'Torna alla tua domanda',
  toLatest: 'Vai alla fine',
  emptyThread: 'Qui non è ancora stato detto nulla.',
  emptyThreadHint: 'Scrivi qui sotto che cosa deve fare l’agente.',
  archivedThread: 'Questa conversazione è archiviata.',
  threadGone: 'Questa conversazione non esiste',
  threadGoneHint: 'È stata eliminata oppure appartiene a qualcun altro.',
  unreadable: 'Non è stato possibile leggere la conversazione.',
  viewDetailed: 'Mostra ogni passo',
  viewSimple: 'Riassumi i passi',
  earlier: 'Messaggi precedenti',
});

export const threadNotices = translationOf<typeof frenchNotices>()({
  sayTooLong: 'È troppo lungo per un agente al lavoro. Il messaggio è di nuovo nel campo di testo.',
  sayStopping: 'L’agente si sta fermando. Il messaggio è di nuovo nel campo di testo.',
  sayAlreadyRead: 'L’agente ha già letto questo messaggio.',
  sayWithdrawFailed: 'Non è stato possibile riprendere il messaggio. Riprova tra un momento.',
  signedOut:
    'Gli agenti lavorano solo per chi ha effettuato l’accesso. Accedi di nuovo e poi invia il messaggio.',
  llmPreflightFailed: '{{agent}} non è raggiungibile: {{why}}',
  runStartFailed: 'L’agente non ha potuto iniziare: {{why}}',
  threadWithdrawn: 'Questa conversazione non è più accessibile.',
  unknownCommand: 'Il comando «{{command}}» non esiste.',
  answeredAlready: 'Questa domanda ha già avuto risposta. Il testo è di nuovo nel campo.',
  stopFailed: 'Non è stato possibile fermare l’agente. Riprova tra un momento.',
});
