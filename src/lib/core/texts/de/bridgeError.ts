import type { bridgeError as french } from '../fr/bridgeError.ts';
import { translationOf } from '../dictionary.ts';

export const bridgeError = translationOf<typeof french>()({
  network: 'Keine Verbindung. Prüfen Sie Ihr Netzwerk und versuchen Sie es erneut.',
  unauthorized: 'Ihre Sitzung ist abgelaufen. Melden Sie sich neu an, um fortzufahren.',
  sign_in_failed: 'Die Anmeldung hat nicht geklappt. Versuchen Sie es erneut.',
  payment_required: 'Ihr Abo deckt das nicht ab, oder das Guthaben ist aufgebraucht.',
  forbidden: 'Dazu fehlt Ihnen die Berechtigung.',
  not_found: 'Dieses Element gibt es nicht oder nicht mehr.',
  gone: 'Dieses Element wurde gelöscht.',
  conflict:
    'Das wurde inzwischen von jemand anderem geändert. Sehen Sie es sich an, bevor Sie es erneut versuchen.',
  precondition_failed:
    'Es gibt eine neuere Fassung. Laden Sie neu und ändern Sie dann noch einmal.',
  rate_limited: 'Zu viele Anfragen auf einmal. Warten Sie einen Moment.',
  validation: 'So können diese Angaben nicht angenommen werden.',
  too_long: 'Das ist zu lang. Kürzen Sie es und versuchen Sie es erneut.',
  server: 'Beim Dienst ist ein Fehler aufgetreten. Versuchen Sie es gleich noch einmal.',
  not_configured: 'Diese Funktion ist hier noch nicht eingerichtet.',
  no_bridge: 'Die App ist nicht mit dem Dienst verbunden. Laden Sie die Seite neu.',
  unknown: 'Das hat nicht geklappt. Versuchen Sie es erneut.',
});
