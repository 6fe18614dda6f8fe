export default {
  imageAi: {
    open: 'Images à partir de mots',
    shortcut: 'Ctrl+J',
    label: 'Demander une image',
    mode: 'Que faire',
    modes: { new: 'Nouvelle', sketch: 'Du dessin', edit: 'Modifier' },
    act: { new: 'Créer l’image', sketch: 'Créer l’image', edit: 'Modifier l’image' },
    prompt: {
      label: 'Ce que l’image doit montrer',
      new: 'Que doit montrer l’image ?',
      sketch: 'Que faire de ce dessin ?',
      edit: 'Que faut-il changer dans cette image ?',
      changes: 'Par exemple : en noir et blanc, plus claire, en miroir, sans le fond',
      needed: 'Dites d’abord ce que vous souhaitez.',
    },
    examples: 'Ici, les images sont de simples exemples, composés de ce que vos mots nomment.',
    result: { text: 'L’image est sur la planche.', change: 'Modifier encore' },
    references: { add: 'Joindre une image', remove: 'Retirer l’image {{n}}' },
    undo: { act: 'Retirer l’image', shortcut: 'Ctrl+Z', shortcutMac: '⌘Z' },
    closedNote: {
      saved: 'L’image est sur la planche et enregistrée.',
      session: 'L’image est sur la planche.',
      savedDetail: '{{keys}} l’annule aussi. La version {{v}} garde le dessin d’avant.',
      sessionDetail: '{{keys}} l’annule aussi.',
    },
    failed: {
      noBridge: 'Aucun service ne crée d’images ici.',
      noneChosen: 'Choisissez d’abord une image du dessin.',
      nothingDrawn: 'Il n’y a encore rien de dessiné.',
      gone: 'L’image à modifier n’est plus dans le dessin.',
      examples_know_nothing:
        'Les exemples ne connaissent rien de ce que ces mots nomment. Essayez avec des animaux, des plantes, des aliments, des véhicules ou des objets. Pour tout le reste, lancez le service avec « --images ADRESSE ».',
      examples_cannot_change:
        'Sans serveur d’images, une image peut devenir grise, sépia, plus claire, plus sombre, plus floue, plus nette, plus chaude, plus froide ou négative, être retournée, tournée ou privée d’un fond uni. Pour tout le reste, lancez le service avec « --images ADRESSE ».',
      no_plain_ground: 'Cette image n’a pas de fond uni que l’on puisse enlever.',
      picture_server_away: 'Le serveur d’images ne répond pas. Réessayez dans un moment.',
      picture_server_busy: 'Le serveur d’images est très demandé. Réessayez dans un moment.',
      picture_key_refused:
        'Le serveur d’images refuse la clé de ce service. La personne qui l’a lancé peut la changer.',
      picture_refused: 'Le serveur d’images refuse cette demande : {{says}}',
      too_large: 'Ces images sont trop grandes pour le serveur d’images.',
      storage_full: 'Il n’y a plus de place pour une image.',
      refused: 'Vous ne pouvez pas utiliser l’une de ces images.',
      quota: 'Le serveur d’images n’a plus de crédit.',
      failure: 'L’image n’a pas pu être créée. Réessayez dans un moment.',
    },
  },
} as const;
