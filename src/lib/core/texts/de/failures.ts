import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/failures.ts';

export default translationOf<typeof french>()({
  bridgeError: {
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
  },
  bridge: {
    blobDigestHeld: 'Diese Datei wird noch überprüft. Versuchen Sie es später erneut.',
    blobDigestMismatch: 'Die Datei wurde beim Senden beschädigt. Senden Sie sie noch einmal.',
    blobVerifyUnfinished: 'Die Datei wird noch geprüft. Versuchen Sie es gleich noch einmal.',
    malformedDataUrl: 'Der empfangene Inhalt ist nicht lesbar.',
    manifestUnreadable: 'Die Beschreibung dieses Pakets ist nicht lesbar.',
    manifestNamesNoEntry: 'Dieses Paket nennt keine Startseite.',
    noAppOpened: 'Keine App hat diese Adresse geöffnet.',
    popupBlocked:
      'Ihr Browser hat das neue Fenster blockiert. Erlauben Sie es und versuchen Sie es erneut.',
    locatorNoRelPath: 'Diese Adresse nennt keine Datei: {{path}}',
  },
  chat: {
    fileOpOutOfWorkspace: 'Dieser Pfad führt aus den Dateien der Unterhaltung hinaus.',
    threadAsset: {
      'not-kept-by-the-thread': 'Diese Unterhaltung hat die Datei nicht aufbewahrt.',
      'not-addressable-here': 'Diese Datei gibt es in dieser Unterhaltung nicht.',
      'not-pushed-yet':
        'Der Agent hat diese Datei noch nicht übermittelt. Versuchen Sie es gleich noch einmal.',
      'storage-unreachable':
        'Der Dateispeicher antwortet nicht. Versuchen Sie es gleich noch einmal.',
    },
    notice: {
      runStartRefusals: {
        'thread-runs-on-owner-device':
          'Die Agenten dieser Unterhaltung arbeiten nur auf dem Gerät der Person, der sie gehört.',
        'device-gone': 'Das Gerät, auf dem diese Unterhaltung lief, ist nicht mehr verbunden.',
      },
    },
  },
  artifacts: { folderGone: 'Diesen Ordner gibt es nicht mehr. Wählen Sie einen anderen.' },
  kept: {
    back: 'Ihre nicht gespeicherten Änderungen sind wieder da.',
    ownCopy: 'Sie können «{title}» nicht mehr ändern. Diese Kopie gehört Ihnen.',
    ownTitle: '{title} (meine Änderungen)',
  },
  artifactPage: {
    rateLimited:
      'Zu viele Anfragen auf einmal. Warten Sie einen Moment und versuchen Sie es dann erneut.',
  },
});
