export const memory = {
  switch: {
    title: 'Mémoire des agents',
    label: 'Se souvenir de vous',
    onHint: 'Les agents retiennent ce qui compte d’une conversation à l’autre.',
    offHint: 'Les agents ne retiennent rien de nouveau. Ce qu’ils savent déjà reste enregistré.',
  },
  line: {
    offThread: 'La mémoire est désactivée dans cette conversation.',
    offPerson: 'La mémoire est désactivée.',
    openSettings: 'Réglages de la mémoire',
    used: '{{n:Souvenir utilisé|Souvenirs utilisés}} :',
  },
} as const;
