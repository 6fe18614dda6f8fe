import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/failures.ts';

export default translationOf<typeof french>()({
  chat: {
    runErrorLabel: 'Vorzeitig beendet.',
    runErrorRelaunch: 'Neu starten',
    runErrorDetails: 'Ansehen, was passiert ist',
    unfinishedTurn: 'Der Agent hat aufgehört, bevor er geantwortet hat.',
    unfinishedTurnBecause: 'Der Agent hat aufgehört, bevor er geantwortet hat: {{cause}}.',
    unfinishedTurnGathered:
      'Bis dahin {{n:war|waren}} {{n}} {{n:Ergebnis|Ergebnisse}} zusammengetragen.',
    unfinishedTurnFiles: 'Aufbewahrte Dateien: {{files}}.',
    unfinishedTurnAskAgain: 'Fragen Sie noch einmal, um fortzufahren.',
    endingCause: {
      time_limit: 'die Zeit war um',
      steps_spent: 'es hätte zu viele Schritte gebraucht',
      no_progress: 'es ging nicht mehr voran',
      repeated_failure: 'dieselbe Aktion schlug immer wieder fehl',
      run_error: 'es gab einen Fehler',
      llm_stalled: 'das Modell hat nicht mehr geantwortet',
      killed: 'er wurde unterbrochen',
    },
    runFailed: 'Der Agent konnte nicht zu Ende arbeiten.',
    actingToolExternal: 'externer Dienst',
    runErrorKind: {
      provider_rate_limited:
        'Das Modell erhält gerade zu viele Anfragen. Versuchen Sie es in einigen Minuten noch einmal.',
      memory_cap_exceeded: 'Diese Arbeit brauchte mehr Speicher, als der Agent hat.',
      killed: 'Der Agent wurde vor dem Ende gestoppt.',
      egress_lost: 'Der Agent konnte das Internet nicht erreichen.',
      thread_store_unavailable: 'Die Dateien dieser Unterhaltung sind im Moment nicht erreichbar.',
      conversation_unavailable: 'Diese Unterhaltung ist im Moment nicht erreichbar.',
      backend_refused: 'Der Dienst konnte diese Arbeit nicht fortsetzen.',
      live_restart_refused: 'Die Arbeit wurde unterbrochen und liess sich nicht wieder aufnehmen.',
      thread_history_refused: 'Das Modell konnte den Verlauf dieser Unterhaltung nicht lesen.',
      died_in_acting_call:
        'Der Agent blieb mitten in einer Aktion stehen ({{tool}}). Prüfen Sie das Ergebnis, bevor Sie ihn neu starten.',
      model_not_allowed: 'Ihr Konto umfasst dieses Modell nicht.',
      no_backend_in_residency:
        'In der Region, in der Ihre Daten bleiben müssen, ist kein Modell verfügbar.',
      unknown_instance: 'Diesen Agenten gibt es nicht mehr.',
      speech_did_not_end: 'Das Diktat wurde nicht beendet, deshalb hat der Agent nicht begonnen.',
      continuation_not_supported: 'Dieses Modell kann eine begonnene Antwort nicht fortsetzen.',
      context_too_large: 'Diese Unterhaltung ist für das Modell zu lang. Beginnen Sie eine neue.',
      device_never_returned:
        'Das Gerät, auf dem der Agent arbeitete, hat sich nicht wieder verbunden.',
      lease_expired: 'Das Gerät, auf dem der Agent arbeitete, antwortet nicht mehr.',
      ended_without_answer: 'Der Agent hat aufgehört, ohne zu antworten.',
    },
    artifactNotDelivered: {
      too_large: 'Die Datei ist zu gross, um sie zu übergeben.',
      unsupported_format: 'Dieses Dateiformat lässt sich nicht übergeben.',
      not_found: 'Der Agent hat die Datei nicht gefunden, die er übergeben wollte.',
      storage_unreachable:
        'Der Dateispeicher antwortet nicht, deshalb wurde die Datei nicht übergeben.',
      unknown: 'Die Datei konnte nicht übergeben werden.',
    },
  },
});
