import { report, webCrawl } from './webWork.ts';

export const feedRows = {
  report,
  webCrawl,
  handedOffBy: 'Transmis par {{assistant}}',
  commentedOn: 'À propos de « {{title}} »',
  messageMore: 'Tout afficher',
  messageLess: 'Réduire',
  messagePending: 'Envoi en cours',
  copyMessage: 'Copier le message',
  copyAnswer: 'Copier la réponse',
  generating: 'Rédige sa réponse',
  inspectRunHint: 'Voir comment cette réponse est née',
  previousAnswer: 'Réponse précédente',
  nextAnswer: 'Réponse suivante',
  answerVariantLabel: 'Réponse {{index}} sur {{total}}',
  unreadableRow: 'Ce passage de la conversation ne peut pas être affiché.',
  copyCode: 'Copier le code',
  copyCsv: 'Copier en CSV',
  code: 'Code',
  table: 'Tableau',
  run: {
    steps: '{{n}} {{n:étape|étapes}}',
    stepsAtLeast: 'Au moins {{n}} {{n:étape|étapes}}',
    failed: '{{n}} en échec',
    fold: 'afficher ou masquer les étapes',
    kind: {
      read: '{{n}} {{n:lecture|lectures}}',
      search: '{{n}} {{n:recherche|recherches}}',
      command: '{{n}} {{n:commande|commandes}}',
      step: '{{n}} {{n:autre|autres}}',
    },
  },
  runErrorLabel: 'Arrêt prématuré.',
  runErrorRelaunch: 'Recommencer',
  runErrorDetails: 'Voir ce qui s’est passé',
  unfinishedTurn: 'L’agent s’est arrêté avant de répondre.',
  unfinishedTurnBecause: 'L’agent s’est arrêté avant de répondre : {{cause}}.',
  unfinishedTurnGathered: 'Il avait réuni {{n}} {{n:élément|éléments}}.',
  unfinishedTurnFiles: 'Fichiers conservés : {{files}}.',
  unfinishedTurnAskAgain: 'Reposez la question pour continuer.',
  endingCause: {
    time_limit: 'le temps était écoulé',
    steps_spent: 'trop d’étapes auraient été nécessaires',
    no_progress: 'il n’avançait plus',
    repeated_failure: 'la même action échouait sans cesse',
    run_error: 'une erreur est survenue',
    llm_stalled: 'le modèle ne répondait plus',
    killed: 'il a été interrompu',
  },
  mutation: {
    changed: 'A modifié',
    undone: 'Modification annulée :',
    document: 'un document',
    version: 'version {{n}}',
  },
  chip: {
    building: 'En préparation',
    failed: 'Échec',
    ready: 'Prêt',
    site: 'Site',
    file: 'Fichier',
    artifact: 'Document',
  },
  question: {
    answered: 'Réponse : {{answer}}',
  },
} as const;

export const flowView = {
  openInViewer: 'Ouvrir le fichier',
  openInViewerAtLine: 'Ouvrir le fichier à la ligne {{line}}',
} as const;

export const media = {
  aiGeneratedImage: 'Image créée par une IA',
} as const;

export const scheduler = {
  newTask: 'Nouvelle tâche planifiée',
} as const;

export const uxTransportCard = {
  stopCount: '{{n}} {{n:arrêt|arrêts}}',
} as const;
