export default {
  artifacts: {
    newFlow: 'Leçon',
    untitledFlow: 'Leçon sans titre',
    pickTemplateHint: 'Choisissez par quoi commencer. Tout peut être changé ensuite.',
    creatingDocument: 'La leçon est en train d’être créée…',
  },
  flowViewer: {
    kind: 'Leçon',
    openingPackage: 'Ouverture de la leçon…',
    bridgeUnavailable: 'Les leçons ne peuvent pas être ouvertes ici.',
    openFailed: 'Cette leçon ne peut pas être ouverte : {{error}}',
    notAFlow: 'Ce fichier n’est pas une leçon, mais « {{kind}} ».',
    noSections: 'elle n’a pas de sections',
    missing: 'son fichier est introuvable',
    downloadDvf: 'Télécharger la leçon (.dvf)',
    webPictures: 'Cette leçon contient des films, des sons ou des images du web.',
    showPictures: 'Les afficher',
    begins: 'Les premières sections arrivent…',
    downloadFailed: 'La leçon n’a pas pu être téléchargée.',
  },
} as const;
