/** What fields, players and downloads say by themselves. */
export default {
  fieldMessages: {
    required: 'Remplissez ce champ.',
    choose: 'Faites un choix.',
    number: 'Saisissez un nombre.',
    email: 'Saisissez une adresse e-mail complète.',
    url: 'Saisissez une adresse complète, qui commence par https://.',
    pattern: 'Ce format n’est pas accepté.',
    tooShort: 'Au moins {min} caractères.',
    tooLong: 'Au plus {max} caractères.',
    min: 'Au moins {min}.',
    max: 'Au plus {max}.',
    step: 'Cette valeur tombe entre deux valeurs possibles.',
  },
  fileDrop: {
    remove: 'Retirer {{file}}',
    refusedSize: '{{file}} dépasse {{max}}.',
    unitByte: 'octets',
    unitKo: 'ko',
    unitMo: 'Mo',
    unitGo: 'Go',
  },
  files: {
    saveFailed: '« {{name}} » n’a pas pu être enregistré.',
    unnamed: 'fichier',
  },
  chat: {
    copyCode: 'Copier le code',
    copyCsv: 'Copier en CSV',
    code: 'Code',
    table: 'Tableau',
  },
  fileViewer: { audioUnplayable: 'Ce son ne peut pas être lu ici.' },
  media: { aiGeneratedImage: 'Image créée par une IA' },
} as const;
