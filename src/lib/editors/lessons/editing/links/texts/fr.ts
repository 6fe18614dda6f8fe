export default {
  lessonLinks: {
    collabLink: 'Lien pour écrire ensemble',
    collabLinkHint:
      'Pour les personnes avec qui la leçon est partagée. Les autres ne la trouvent pas.',
    invite: 'Partager avec quelqu’un…',
    publicShareLinks: 'Liens publics',
    linkPermission: 'Ce que permet le lien',
    may: { viewer: 'Lire', commenter: 'Commenter', editor: 'Modifier' },
    given: {
      viewer: 'Lecture',
      commenter: 'Commentaire',
      editor: 'Édition',
      suggester: 'Suggestion',
    },
    create: 'Créer un lien',
    creating: 'Création…',
    sharesLoadFailed: 'Les liens n’ont pas pu être chargés.',
    publicLink: 'Lien public',
    copy: 'Copier',
    copied: 'Copié',
    revoke: 'Désactiver le lien',
  },
} as const;
