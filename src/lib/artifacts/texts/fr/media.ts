export default {
  media: {
    read: 'Lire le texte',
    follow: 'Suivre la lecture',
    transcript: 'Ce qui est dit',
    captionsLabel: 'Sous-titres',
    credit: 'Auteur et droits',
    creditSource: 'Source',
    creditModified: 'Modifié',
    aiGenerated: 'Créé par IA',
  },
  artifactPage: { editAnnotate: 'Dessiner et écrire sur cette image' },
  artifactPanel: {
    noImage: 'Cette image n’a pas de fichier.',
    noVideo: 'Cette vidéo n’a pas de fichier.',
    noModel3d: 'Ce modèle n’a pas de fichier.',
    workspaceLabel: 'Dossier de travail',
    model3dUnsupportedCompression:
      'Ce modèle est compressé d’une façon qui ne peut pas être affichée ici.',
    model3dLoadFailed: 'Ce modèle n’a pas pu être ouvert.',
  },
} as const;
