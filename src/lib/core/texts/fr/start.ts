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
    noModel:
      'Aucun modèle de langage n’est encore connecté. Ces demandes fonctionnent tout de suite, avec des exemples écrits d’avance :',
    connect: 'Connecter un modèle',
    connectHow:
      'Redémarrez Dovrane avec l’adresse d’un serveur de modèles, sur cet ordinateur ou ailleurs :',
    connectMore:
      'Il doit parler le protocole « chat completions ». Son modèle se choisit avec --llm-model NOM ; sa clé se lit dans un fichier avec --llm-key-file FICHIER.',
    idle: 'Conversation',
    running: 'Un agent y travaille',
    waiting: 'Attend votre réponse',
  },
  splash: {
    workspace: 'L’atelier pour apprendre et travailler avec des agents',
    signIn: 'Se connecter',
  },
} as const;
