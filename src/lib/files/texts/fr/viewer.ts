export default {
  fileViewer: {
    notOpenable: 'Ce fichier ne s’ouvre pas ici : il est enregistré sur votre appareil.',
    arriving: 'L’agent n’a pas encore remis ce fichier. Il s’affichera dès qu’il sera là.',
    truncated: 'Ce texte est long : seul son début est affiché ({{size}}).',
    text: 'Texte',
    lineNumbers: 'Numéros de ligne',
    line: 'Ligne',
    copyAddress: 'Copier l’adresse',
    openPage: 'Ouvrir comme page',
    unchanged: '{{n}} {{n:ligne inchangée|lignes inchangées}}',
  },
} as const;
