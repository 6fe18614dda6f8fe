/** What agents know how to do. */
export default {
  skills: {
    search: 'Rechercher une compétence',
    domains: 'Domaine',
    domain: {
      all: 'Toutes',
      engineering: 'Technique',
      analysis: 'Analyse',
      production: 'Création',
      interaction: 'Échanges',
      ingestion: 'Fichiers',
    },
    enabledOnly: 'Actives seulement',
    version: 'Version {{version}}',
    details: 'Usage et outils',
    use: 'Quand l’utiliser',
    tools: 'Outils utilisés',
    moreTools: '+{{n}}',
    notSaved: 'Le changement n’a pas pu être enregistré. Réessayez.',
    notServed: 'Les compétences ne sont pas disponibles ici.',
    none: 'Les agents n’ont pas encore de compétences.',
    noMatch: 'Aucune compétence ne correspond à ces filtres.',
    unread: 'Les compétences n’ont pas pu être chargées.',
  },
} as const;
