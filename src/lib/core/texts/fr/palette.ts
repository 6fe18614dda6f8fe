export const palette = {
  title: 'Rechercher partout',
  placeholder: 'Une conversation, une page, une action…',
  hint: 'Saisissez quelques lettres.',
  nothing: 'Aucun résultat',
  conversation: 'Conversation',
  groups: {
    act: 'Actions',
    patient: 'Patients',
    tariff: 'Positions tarifaires',
    artifact: 'Documents',
    go: 'Aller à',
  },
} as const;
