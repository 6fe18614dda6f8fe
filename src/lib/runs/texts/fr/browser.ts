/** A browser that the person takes over, or pays in. */
export default {
  takeover: {
    title: 'Navigateur de l’agent',
    giveBack: 'Rendre à l’agent',
    frameAlt: 'Page de {{host}}. Cliquez dedans pour y agir.',
    waiting: 'Le navigateur n’a pas encore montré de page.',
    typePlaceholder: 'Texte à écrire dans la page',
    typeHint: 'Cliquez d’abord dans un champ de la page.',
    send: 'Écrire',
    keys: 'Touches',
    notPlayed: 'La page n’a pas encore réagi.',
    note: 'L’agent attend pendant que vous agissez, et reprend la page là où vous la laissez.',
    closed: 'Ce navigateur est fermé : l’agent n’en a plus besoin.',
    failed: 'La page n’a pas reçu votre action. Réessayez.',
  },
  purchase: {
    title: 'Acheter chez {{merchant}}',
    total: 'Vous payez',
    left: 'Il reste ensuite {{amount}} à dépenser.',
    approve: 'Acheter pour {{total}}',
    verify: 'Vous pouvez regarder la page du marchand avant de décider.',
    paymentOnSite: 'L’agent paie sur la page du marchand.',
    pageAlt: 'La page de {{host}}, telle que l’agent la voit',
    review: 'Ouvre la page dans le navigateur de l’agent, où vous pouvez agir vous-même',
  },
} as const;
