import type { chat as french } from '../fr/chat.ts';
import { translationOf } from '../dictionary.ts';
import { composer } from './composer.ts';
import { feedRows } from './feed.ts';
import { pastedToken } from './pastedToken.ts';
import { runSteps } from './runSteps.ts';
import { threadNotices, threadPage } from './threadPage.ts';

export const chat = translationOf<typeof french>()({
  ...runSteps,
  ...feedRows,
  ...threadPage,
  ...composer,
  pastedToken,
  threadAsset: {
    'not-kept-by-the-thread': 'Questa conversazione non ha conservato il file.',
    'not-addressable-here': 'Il file si trova su un altro dispositivo e qui non può essere aperto.',
    'not-pushed-yet': 'L’agente non ha ancora consegnato il file. Riprova tra un momento.',
    'storage-unreachable': 'L’archivio dei file non risponde. Riprova tra un momento.',
  },
  notice: {
    ...threadNotices,
    sayRefused: 'L’agente non può ricevere questo messaggio. È di nuovo nel campo di testo.',
    sayServerError: 'Il tuo messaggio non è arrivato. È di nuovo nel campo di testo.',
    runStartRefusals: {
      'thread-runs-on-owner-device':
        'Gli agenti di questa conversazione lavorano solo sul dispositivo del suo proprietario.',
      'device-gone': 'Il dispositivo su cui lavorava questa conversazione non è più collegato.',
    },
  },
  permAuto: 'Lavorare da solo',
  permAutoSub: 'L’agente modifica i file senza chiedere.',
  permAskEdits: 'Chiedere prima di modificare',
  permAskEditsSub: 'L’agente chiede prima di modificare un file.',
  runFailed: 'L’agente non è riuscito a finire.',
  actingToolExternal: 'un servizio esterno',
  runErrorKind: {
    provider_rate_limited:
      'Il modello riceve troppe richieste in questo momento. Riprova tra qualche minuto.',
    memory_cap_exceeded: 'Questo lavoro richiedeva più memoria di quella che ha l’agente.',
    killed: 'L’agente è stato fermato prima della fine.',
    egress_lost: 'L’agente non è riuscito a collegarsi a Internet.',
    thread_store_unavailable: 'Al momento i file di questa conversazione non sono raggiungibili.',
    conversation_unavailable: 'Al momento questa conversazione non è raggiungibile.',
    backend_refused: 'Il servizio non è riuscito a proseguire questo lavoro.',
    live_restart_refused: 'Il lavoro è stato interrotto e non è stato possibile riprenderlo.',
    thread_history_refused:
      'Il modello non è riuscito a leggere la cronologia di questa conversazione.',
    died_in_acting_call:
      'L’agente si è fermato nel mezzo di un’azione ({{tool}}). Controlla il risultato prima di riavviarlo.',
    model_not_allowed: 'Il tuo account non comprende questo modello.',
    no_backend_in_residency:
      'Nessun modello è disponibile nella regione in cui devono restare i tuoi dati.',
    unknown_instance: 'Questo agente non esiste più.',
    speech_did_not_end: 'La dettatura non è terminata, quindi l’agente non ha iniziato.',
    continuation_not_supported: 'Questo modello non può continuare una risposta già iniziata.',
    context_too_large: 'Questa conversazione è troppo lunga per il modello. Iniziane una nuova.',
    device_never_returned: 'Il dispositivo su cui lavorava l’agente non si è più ricollegato.',
    lease_expired: 'Il dispositivo su cui lavorava l’agente non risponde più.',
    ended_without_answer: 'L’agente ha finito senza dare una risposta.',
  },
  artifactNotDelivered: {
    too_large: 'Il file è troppo grande per essere consegnato.',
    unsupported_format: 'Questo formato di file non può essere consegnato.',
    not_found: 'L’agente non ha trovato il file che voleva consegnare.',
    storage_unreachable: 'L’archivio dei file non risponde, quindi il file non è stato consegnato.',
    unknown: 'Non è stato possibile consegnare il file.',
  },
  toolStalled: {
    note: 'Ci vuole più tempo del previsto ({{budget}}).',
    generic: 'Uno strumento impiega più tempo del previsto.',
  },
});
