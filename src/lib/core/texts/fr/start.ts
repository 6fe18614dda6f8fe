/** The start page. */
export default {
  start: {
    greeting: 'Bonjour {{name}}',
    home: 'Accueil',
    settings: 'Réglages',
    signOut: 'Se déconnecter',
    projects: 'Commencer dans un projet',
    threads: 'Dernières conversations',
    noThreads: 'Aucune conversation pour l’instant',
    untitled: 'Sans titre',
    reconnecting: 'Connexion perdue. La page se rétablit d’elle-même…',
    inProject: 'Nouvelle conversation dans le projet « {{project}} »',
    leaveProject: 'Commencer hors de ce projet',
    idle: 'Conversation',
    running: 'Un agent y travaille',
    waiting: 'Attend votre réponse',
  },
  splash: {
    workspace: 'L’atelier pour apprendre et travailler avec des agents',
    signIn: 'Se connecter',
  },
} as const;
