export const lostEdit = {
  named: 'Votre modification de « {{name}} » n’a pas pu être enregistrée.',
  unnamed: 'Une de vos modifications n’a pas pu être enregistrée.',
  deletedNamed:
    '« {{name}} » a été supprimé ailleurs avant que votre modification soit enregistrée.',
  deletedUnnamed:
    'Ce que vous modifiiez a été supprimé ailleurs avant que votre modification soit enregistrée.',
  see: 'Voir',
  seeTip: 'Relire ce que contenait votre modification',
  hide: 'Masquer',
  title: 'Modification non enregistrée',
  body: 'Le contenu a changé ailleurs entre-temps. Voici ce que contenait votre modification :',
  bodyDeleted: 'Le contenu n’existe plus. Voici ce que contenait votre modification :',
  letGo: 'Abandonner',
  takeBack: 'Reprendre',
  takeBackTip: 'Remettre votre modification en place',
} as const;
