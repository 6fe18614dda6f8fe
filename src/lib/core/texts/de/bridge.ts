import type { bridge as french } from '../fr/bridge.ts';
import { translationOf } from '../dictionary.ts';

export const bridge = translationOf<typeof french>()({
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
});
