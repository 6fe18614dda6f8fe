export const fieldMessages = {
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
} as const;
