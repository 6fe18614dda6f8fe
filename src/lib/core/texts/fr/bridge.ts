export const bridge = {
  blobDigestHeld: 'Ce fichier est retenu pour vérification. Réessayez plus tard.',
  blobDigestMismatch: 'Le fichier a été abîmé pendant l’envoi. Envoyez-le à nouveau.',
  blobVerifyUnfinished: 'La vérification du fichier n’est pas terminée. Réessayez dans un instant.',
  malformedDataUrl: 'Le contenu reçu est illisible.',
  manifestUnreadable: 'La description de ce paquet est illisible.',
  manifestNamesNoEntry: 'Ce paquet n’indique pas par où commencer.',
  noAppOpened: 'Aucune application n’a ouvert cette adresse.',
  popupBlocked: 'Votre navigateur a bloqué la nouvelle fenêtre. Autorisez-la, puis réessayez.',
  locatorNoRelPath: 'Cette adresse ne désigne aucun fichier : {{path}}',
} as const;
