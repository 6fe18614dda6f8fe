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
    'not-kept-by-the-thread': 'Diese Unterhaltung hat die Datei nicht aufbewahrt.',
    'not-addressable-here':
      'Diese Datei liegt auf einem anderen Gerät und lässt sich hier nicht öffnen.',
    'not-pushed-yet':
      'Der Agent hat diese Datei noch nicht übermittelt. Versuchen Sie es gleich noch einmal.',
    'storage-unreachable':
      'Der Dateispeicher antwortet nicht. Versuchen Sie es gleich noch einmal.',
  },
  notice: {
    ...threadNotices,
    sayRefused: 'Der Agent kann diese Nachricht nicht annehmen. Sie steht wieder im Textfeld.',
    sayServerError: 'Ihre Nachricht ist nicht durchgekommen. Sie steht wieder im Textfeld.',
    runStartRefusals: {
      'thread-runs-on-owner-device':
        'Die Agenten dieser Unterhaltung arbeiten nur auf dem Gerät der Person, der sie gehört.',
      'device-gone': 'Das Gerät, auf dem diese Unterhaltung lief, ist nicht mehr verbunden.',
    },
  },
  permAuto: 'Selbstständig arbeiten',
  permAutoSub: 'Der Agent ändert Dateien, ohne zu fragen.',
  permAskEdits: 'Vor Änderungen fragen',
  permAskEditsSub: 'Der Agent fragt, bevor er eine Datei ändert.',
  runFailed: 'Der Agent konnte nicht zu Ende arbeiten.',
  actingToolExternal: 'einen externen Dienst',
  runErrorKind: {
    provider_rate_limited:
      'Das Modell erhält gerade zu viele Anfragen. Versuchen Sie es in einigen Minuten noch einmal.',
    memory_cap_exceeded: 'Diese Arbeit brauchte mehr Speicher, als der Agent hat.',
    killed: 'Der Agent wurde vor dem Ende angehalten.',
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
  toolStalled: {
    note: 'Das dauert länger als vorgesehen ({{budget}}).',
    generic: 'Ein Werkzeug braucht länger als vorgesehen.',
  },
});
