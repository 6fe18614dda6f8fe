import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/stream.ts';

export default translationOf<typeof french>()({
  unreal: {
    panelTitle: '3D-Szene',
    state: {
      starting: 'Startet…',
      ready: 'Live',
      stopped: 'Beendet',
      failed: 'Fehlgeschlagen',
    },
    connecting: 'Verbindung zur Szene',
    play: 'Szene betreten',
    lost: 'Die Verbindung zur Szene ist abgebrochen.',
    help: 'Ziehen Sie, um sich umzusehen, oder klicken Sie und nehmen Sie die Pfeiltasten.',
    stoppedText: 'Diese Szene ist beendet. Bitten Sie Ihren Agenten, sie wieder zu öffnen.',
    failedText:
      'Diese Szene konnte nicht starten. Bitten Sie Ihren Agenten, es noch einmal zu versuchen.',
    none: 'Wenn ein Agent in dieser Unterhaltung eine 3D-Szene öffnet, erscheint sie hier.',
  },
});
