/** Why something did not work, whatever page asked for it. */
export default {
  bridgeError: {
    network: 'Connexion impossible. Vérifiez votre réseau, puis réessayez.',
    unauthorized: 'Votre session est terminée. Reconnectez-vous pour continuer.',
    sign_in_failed: 'La connexion a échoué. Réessayez.',
    payment_required: 'Votre offre ne couvre pas cette action, ou son budget est épuisé.',
    forbidden: 'Vous n’avez pas le droit de faire cela.',
    not_found: 'Cet élément n’existe pas, ou plus.',
    gone: 'Cet élément a été supprimé.',
    conflict: 'Quelqu’un a modifié cet élément entre-temps. Relisez-le avant de recommencer.',
    precondition_failed:
      'Une version plus récente existe. Rechargez, puis refaites votre modification.',
    rate_limited: 'Trop de demandes à la fois. Patientez un instant.',
    validation: 'Ces données ne peuvent pas être acceptées telles quelles.',
    too_long: 'C’est trop long. Raccourcissez, puis réessayez.',
    server: 'Le service a rencontré un problème. Réessayez dans un instant.',
    not_configured: 'Cette fonction n’est pas encore configurée ici.',
    no_bridge: 'L’application n’est pas reliée au service. Rechargez la page.',
    unknown: 'Cela n’a pas fonctionné. Réessayez.',
  },
  bridge: {
    blobDigestHeld: 'Ce fichier est retenu pour vérification. Réessayez plus tard.',
    blobDigestMismatch: 'Le fichier a été abîmé pendant l’envoi. Envoyez-le à nouveau.',
    blobVerifyUnfinished:
      'La vérification du fichier n’est pas terminée. Réessayez dans un instant.',
    malformedDataUrl: 'Le contenu reçu est illisible.',
    manifestUnreadable: 'La description de ce paquet est illisible.',
    manifestNamesNoEntry: 'Ce paquet n’indique pas par où commencer.',
    noAppOpened: 'Aucune application n’a ouvert cette adresse.',
    popupBlocked: 'Votre navigateur a bloqué la nouvelle fenêtre. Autorisez-la, puis réessayez.',
    locatorNoRelPath: 'Cette adresse ne désigne aucun fichier : {{path}}',
  },
  chat: {
    fileOpOutOfWorkspace: 'Ce chemin mène hors des fichiers de la conversation.',
    threadAsset: {
      'not-kept-by-the-thread': 'Cette conversation n’a pas conservé ce fichier.',
      'not-addressable-here': 'Ce fichier n’existe pas dans cette conversation.',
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
  },
  artifacts: { folderGone: 'Ce dossier n’existe plus. Choisissez-en un autre.' },
  kept: {
    back: 'Vos modifications non enregistrées sont de retour.',
    ownCopy: 'Vous ne pouvez plus modifier « {title} ». Cette copie est à vous.',
    ownTitle: '{title} (mes modifications)',
  },
  artifactPage: {
    rateLimited: 'Trop de demandes à la fois. Patientez un instant, puis réessayez.',
  },
} as const;
