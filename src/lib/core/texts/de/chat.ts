import type { chat as french } from '../fr/chat.ts';
import { translationOf } from '../dictionary.ts';

export const chat = translationOf<typeof french>()({
  threadAsset: {
    'not-kept-by-the-thread': 'Dieses Gespräch hat die Datei nicht aufbewahrt.',
    'not-addressable-here':
      'Diese Datei liegt auf einem anderen Gerät und lässt sich hier nicht öffnen.',
    'not-pushed-yet':
      'Der Agent hat diese Datei noch nicht übermittelt. Versuchen Sie es gleich noch einmal.',
    'storage-unreachable':
      'Der Dateispeicher antwortet nicht. Versuchen Sie es gleich noch einmal.',
  },
  notice: {
    runStartRefusals: {
      'thread-runs-on-owner-device':
        'Die Agenten dieses Gesprächs arbeiten nur auf dem Gerät der Person, der es gehört.',
      'device-gone': 'Das Gerät, auf dem dieses Gespräch lief, ist nicht mehr verbunden.',
    },
  },
});
