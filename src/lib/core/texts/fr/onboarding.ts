export const onboarding = {
  title: 'Bienvenue sur Dovrane',
  lead: 'Dites-nous qui vous êtes : les agents en tiennent compte pour vous répondre. Tout se change plus tard dans les paramètres.',
  email: 'Adresse e-mail',
} as const;
