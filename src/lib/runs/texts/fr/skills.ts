/** The same for skills, with what they tell of their work. */
export default {
  skill: {
    name: {
      research: 'Recherche approfondie',
      report: 'Rapport',
      document: 'Document',
      presentation: 'Présentation',
      spreadsheet: 'Tableur',
      graphic: 'Graphisme',
      flow: 'Schéma',
      site: 'Site',
      lesson: 'Leçon',
      video: 'Vidéo',
      review: 'Relecture',
      translation: 'Traduction',
      analysis: 'Analyse de données',
    },
    phase: {
      searching: 'Cherche des sources',
      reading: 'Lit les sources',
      drafting: 'Rédige',
      verifying: 'Vérifie',
      building: 'Met en forme',
      report: { outline: 'Établit le plan du rapport' },
      presentation: { outline: 'Établit le déroulé de la présentation' },
      site: { check: 'Essaie le site' },
    },
    unit: {
      sources: '{{n}} {{n:source|sources}}',
      pages: '{{n}} {{n:page|pages}}',
      words: '{{n}} {{n:mot|mots}}',
      slides: '{{n}} {{n:diapositive|diapositives}}',
      lines: '{{n}} {{n:ligne|lignes}}',
      tokens: '{{n}} {{n:token|tokens}}',
    },
  },
  uxSkillVerbs: {
    research: {
      running: 'Mène une recherche',
      done: 'A mené une recherche',
      error: 'N’a pas pu mener la recherche à bien',
    },
    report: {
      running: 'Rédige le rapport',
      done: 'A rédigé le rapport',
      error: 'N’a pas pu rédiger le rapport',
    },
    document: {
      running: 'Rédige le document',
      done: 'A rédigé le document',
      error: 'N’a pas pu rédiger le document',
    },
    presentation: {
      running: 'Compose la présentation',
      done: 'A composé la présentation',
      error: 'N’a pas pu composer la présentation',
    },
    spreadsheet: {
      running: 'Construit le tableur',
      done: 'A construit le tableur',
      error: 'N’a pas pu construire le tableur',
    },
    graphic: { running: 'Dessine', done: 'A dessiné', error: 'N’a pas pu dessiner' },
    flow: {
      running: 'Trace le schéma',
      done: 'A tracé le schéma',
      error: 'N’a pas pu tracer le schéma',
    },
    site: {
      running: 'Construit le site',
      done: 'A construit le site',
      error: 'N’a pas pu construire le site',
    },
    lesson: {
      running: 'Prépare la leçon',
      done: 'A préparé la leçon',
      error: 'N’a pas pu préparer la leçon',
    },
    video: {
      running: 'Monte la vidéo',
      done: 'A monté la vidéo',
      error: 'N’a pas pu monter la vidéo',
    },
    review: { running: 'Relit', done: 'A relu', error: 'N’a pas pu relire' },
    translation: { running: 'Traduit', done: 'A traduit', error: 'N’a pas pu traduire' },
    analysis: {
      running: 'Analyse les données',
      done: 'A analysé les données',
      error: 'N’a pas pu analyser les données',
    },
  },
} as const;
