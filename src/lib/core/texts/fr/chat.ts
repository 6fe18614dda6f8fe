export const chat = {
  threadAsset: {
    'not-kept-by-the-thread': 'Cette conversation n’a pas conservé ce fichier.',
    'not-addressable-here':
      'Ce fichier se trouve sur un autre appareil et ne peut pas s’ouvrir ici.',
    'not-pushed-yet': 'L’agent n’a pas encore transmis ce fichier. Réessayez dans un instant.',
    'storage-unreachable': 'Le stockage des fichiers ne répond pas. Réessayez dans un instant.',
  },
  notice: {
    runStartRefusals: {
      'thread-runs-on-owner-device':
        'Les agents de cette conversation ne travaillent que sur l’appareil de son propriétaire.',
      'device-gone': 'L’appareil sur lequel cette conversation travaillait n’est plus relié.',
    },
  },
} as const;
