/** The agents at work, and what they tell. */
export default {
  agents: {
    title: 'Agents au travail',
    none: 'Aucun agent ne travaille en ce moment',
    noneText:
      'Ceux qui travaillent pour vous s’affichent ici. Vous voyez où ils en sont et pouvez les arrêter.',
    workspace: { onThisComputer: 'Sur cet ordinateur' },
    activeCount: '{{n}} au travail',
    queuePosition: 'Place {{n}} dans la file',
    exceptions: '{{n}} {{n:exception|exceptions}}',
    steps: '{{n}} {{n:étape|étapes}}',
    thoughts: '{{n}} {{n:réflexion|réflexions}}',
    running: 'Au travail',
    waiting: 'Vous attend',
    queued: 'En attente',
  },
  canvas: { finished: 'Terminé' },
  common: { kill: 'Forcer l’arrêt', killed: 'Arrêt forcé' },
  monitor: {
    title: 'Journal des agents',
    agentFilter: 'Agent',
    allAgents: 'Tous les agents',
    levelFilter: 'Niveau',
    levelAll: 'Tous',
    level: {
      L1: 'Début et fin',
      L2: 'Étapes',
      L3: 'Réflexions',
      exception: 'Problème',
      info: 'Information',
    },
    eventCount: '{{n}} {{n:événement|événements}}',
    empty: 'Rien à signaler pour l’instant',
    emptyText: 'Ce que les agents font s’affiche ici au fur et à mesure.',
  },
} as const;
