import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/failures.ts';

export default translationOf<typeof french>()({
  chat: {
    runErrorLabel: 'Interrotto prima della fine.',
    runErrorRelaunch: 'Ricomincia',
    runErrorDetails: 'Guarda che cosa è successo',
    unfinishedTurn: 'L’agente si è fermato prima di rispondere.',
    unfinishedTurnBecause: 'L’agente si è fermato prima di rispondere: {{cause}}.',
    unfinishedTurnGathered: 'Aveva raccolto {{n}} {{n:elemento|elementi}}.',
    unfinishedTurnFiles: 'File conservati: {{files}}.',
    unfinishedTurnAskAgain: 'Chiedi di nuovo per continuare.',
    endingCause: {
      time_limit: 'il tempo era scaduto',
      steps_spent: 'servivano troppi passaggi',
      no_progress: 'non faceva più progressi',
      repeated_failure: 'la stessa azione continuava a fallire',
      run_error: 'si è verificato un errore',
      llm_stalled: 'il modello non rispondeva più',
      killed: 'è stato interrotto',
    },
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
      storage_unreachable:
        'L’archivio dei file non risponde, quindi il file non è stato consegnato.',
      unknown: 'Non è stato possibile consegnare il file.',
    },
  },
});
