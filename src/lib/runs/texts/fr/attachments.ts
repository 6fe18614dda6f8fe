/** What files are called that go with a message or an answer. */
export default {
  attachments: {
    video: 'Vidéo',
    audio: 'Son',
    dvpPresentation: 'Présentation',
    dvfLesson: 'Leçon',
    scormSlide: 'Diapositive de cours',
    scormLesson: 'Leçon de cours',
    graphicImporting: 'Le dessin se prépare…',
    deckImporting: 'La présentation se prépare…',
    deckImportFailed: 'Ce fichier n’a pas pu être préparé. Téléchargez-le pour l’ouvrir ailleurs.',
  },
} as const;
