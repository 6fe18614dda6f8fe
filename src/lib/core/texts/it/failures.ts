import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/failures.ts';

export default translationOf<typeof french>()({
  bridgeError: {
    network: 'Connessione assente. Controlla la rete e riprova.',
    unauthorized: 'La sessione è terminata. Accedi di nuovo per continuare.',
    sign_in_failed: 'Accesso non riuscito. Riprova.',
    payment_required: 'Il tuo piano non lo prevede, oppure il credito è esaurito.',
    forbidden: 'Non hai l’autorizzazione per farlo.',
    not_found: 'Questo elemento non esiste, o non esiste più.',
    gone: 'Questo elemento è stato eliminato.',
    conflict: 'Nel frattempo qualcuno lo ha modificato. Dai un’occhiata prima di riprovare.',
    precondition_failed: 'Esiste una versione più recente. Ricarica e ripeti la modifica.',
    rate_limited: 'Troppe richieste in una volta. Attendi un momento.',
    validation: 'Questi dati non possono essere accettati così come sono.',
    too_long: 'È troppo lungo. Accorcialo, poi riprova.',
    server: 'Il servizio ha avuto un problema. Riprova tra un momento.',
    not_configured: 'Questa funzione qui non è ancora configurata.',
    no_bridge: 'L’app non è collegata al servizio. Ricarica la pagina.',
    unknown: 'Non ha funzionato. Riprova.',
  },
  bridge: {
    blobDigestHeld: 'Questo file è trattenuto per una verifica. Riprova più tardi.',
    blobDigestMismatch: 'Il file si è danneggiato durante l’invio. Invialo di nuovo.',
    blobVerifyUnfinished: 'La verifica del file non è ancora terminata. Riprova tra un momento.',
    malformedDataUrl: 'Il contenuto ricevuto non è leggibile.',
    manifestUnreadable: 'La descrizione di questo pacchetto non è leggibile.',
    manifestNamesNoEntry: 'Questo pacchetto non indica da dove iniziare.',
    noAppOpened: 'Nessuna app ha aperto questo indirizzo.',
    popupBlocked: 'Il browser ha bloccato la nuova finestra. Consentila e riprova.',
    locatorNoRelPath: 'Questo indirizzo non indica alcun file: {{path}}',
  },
  chat: {
    fileOpOutOfWorkspace: 'Questo percorso porta fuori dai file della conversazione.',
    threadAsset: {
      'not-kept-by-the-thread': 'Questa conversazione non ha conservato il file.',
      'not-addressable-here': 'Questo file non esiste in questa conversazione.',
      'not-pushed-yet': 'L’agente non ha ancora consegnato il file. Riprova tra un momento.',
      'storage-unreachable': 'L’archivio dei file non risponde. Riprova tra un momento.',
    },
    notice: {
      runStartRefusals: {
        'thread-runs-on-owner-device':
          'Gli agenti di questa conversazione lavorano solo sul dispositivo del suo proprietario.',
        'device-gone': 'Il dispositivo su cui lavorava questa conversazione non è più collegato.',
      },
    },
  },
  artifacts: { folderGone: 'Questa cartella non esiste più. Scegline un’altra.' },
  kept: {
    back: 'Le tue modifiche non salvate sono di nuovo qui.',
    ownCopy: 'Non puoi più modificare «{title}». Questa copia è tua.',
    ownTitle: '{title} (le mie modifiche)',
  },
  artifactPage: { rateLimited: 'Troppe richieste in una volta. Attendi un momento, poi riprova.' },
});
