import { composer } from './composer.ts';
import { feedRows } from './feed.ts';
import { pastedToken } from './pastedToken.ts';
import { runSteps } from './runSteps.ts';
import { threadNotices, threadPage } from './threadPage.ts';

export const chat = {
  ...runSteps,
  ...feedRows,
  ...threadPage,
  ...composer,
  pastedToken,
  threadAsset: {
    'not-kept-by-the-thread': 'Cette conversation n’a pas conservé ce fichier.',
    'not-addressable-here':
      'Ce fichier se trouve sur un autre appareil et ne peut pas s’ouvrir ici.',
    'not-pushed-yet': 'L’agent n’a pas encore transmis ce fichier. Réessayez dans un instant.',
    'storage-unreachable': 'Le stockage des fichiers ne répond pas. Réessayez dans un instant.',
  },
  notice: {
    ...threadNotices,
    sayRefused: 'L’agent ne peut pas recevoir ce message. Il est de retour dans le champ de texte.',
    sayServerError: 'Votre message n’est pas passé. Il est de retour dans le champ de texte.',
    runStartRefusals: {
      'thread-runs-on-owner-device':
        'Les agents de cette conversation ne travaillent que sur l’appareil de son propriétaire.',
      'device-gone': 'L’appareil sur lequel cette conversation travaillait n’est plus relié.',
    },
  },
  permAuto: 'Travailler seul',
  permAutoSub: 'L’agent modifie les fichiers sans demander.',
  permAskEdits: 'Demander avant de modifier',
  permAskEditsSub: 'L’agent demande avant de modifier un fichier.',
  runFailed: 'L’agent n’a pas pu terminer.',
  actingToolExternal: 'un service externe',
  runErrorKind: {
    provider_rate_limited:
      'Le modèle reçoit trop de demandes en ce moment. Réessayez dans quelques minutes.',
    memory_cap_exceeded: 'Ce travail demandait plus de mémoire que l’agent n’en a.',
    killed: 'L’agent a été arrêté avant la fin.',
    egress_lost: 'L’agent n’a pas pu accéder à Internet.',
    thread_store_unavailable:
      'Les fichiers de cette conversation sont momentanément inaccessibles.',
    conversation_unavailable: 'Cette conversation est momentanément inaccessible.',
    backend_refused: 'Le service n’a pas pu poursuivre ce travail.',
    live_restart_refused: 'Le travail a été interrompu et n’a pas pu reprendre.',
    thread_history_refused: 'Le modèle n’a pas pu lire l’historique de cette conversation.',
    died_in_acting_call:
      'L’agent s’est arrêté en pleine action ({{tool}}). Vérifiez le résultat avant de relancer.',
    model_not_allowed: 'Votre compte ne donne pas accès à ce modèle.',
    no_backend_in_residency:
      'Aucun modèle n’est disponible dans la région où vos données doivent rester.',
    unknown_instance: 'Cet agent n’existe plus.',
    speech_did_not_end: 'La dictée ne s’est pas terminée, l’agent n’a donc pas commencé.',
    continuation_not_supported: 'Ce modèle ne peut pas reprendre une réponse commencée.',
    context_too_large:
      'Cette conversation est trop longue pour ce modèle. Commencez-en une nouvelle.',
    device_never_returned: 'L’appareil sur lequel l’agent travaillait ne s’est plus reconnecté.',
    lease_expired: 'L’appareil sur lequel l’agent travaillait ne répond plus.',
    ended_without_answer: 'L’agent a terminé sans donner de réponse.',
  },
  artifactNotDelivered: {
    too_large: 'Le fichier est trop volumineux pour être remis.',
    unsupported_format: 'Ce format de fichier ne peut pas être remis.',
    not_found: 'L’agent n’a pas trouvé le fichier qu’il voulait remettre.',
    storage_unreachable:
      'Le stockage des fichiers ne répond pas, le fichier n’a donc pas été remis.',
    unknown: 'Le fichier n’a pas pu être remis.',
  },
  toolStalled: {
    note: 'Cela prend plus de temps que prévu ({{budget}}).',
    generic: 'Un outil met plus de temps que prévu.',
  },
} as const;
