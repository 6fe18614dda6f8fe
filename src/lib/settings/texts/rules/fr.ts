import { joinTexts } from '#lib/core/texts/joinTexts.ts';
import ruleRefusals from '../ruleRefusals/fr.ts';

/** What agents may do, and who says so. */
const rules = {
  permissions: {
    title: 'Ce que vos agents peuvent faire',
    intro:
      'Une règle qui refuse l’emporte toujours, puis une règle qui fait demander. Sans règle, vos agents demandent avant ce qui sort de la conversation.',
    add: 'Ajouter une règle',
    listLabel: 'Règles de vos agents',
    more: 'En voir plus',
    shownOf: '{{shown}} sur {{total}}',
    filter: {
      label: 'Où les règles s’appliquent',
      all: 'Toutes',
    },
    scope: {
      person: 'Mes conversations',
      workspace: 'Espace de travail',
      project: 'Projet',
      thread: 'Conversation',
    },
    place: {
      project: 'Projet : {{name}}',
      thread: 'Conversation : {{name}}',
    },
    behavior: {
      allow: 'Autoriser',
      ask: 'Demander',
      deny: 'Refuser',
    },
    col: {
      rule: 'Règle',
      behavior: 'Effet',
      where: 'Où',
      actions: 'Actions',
    },
    row: {
      actions: 'Actions pour {{rule}}',
      edit: 'Modifier',
      remove: 'Supprimer',
      locked: 'Fixée',
      lockedTip: 'Seuls les administrateurs de l’espace de travail peuvent la changer.',
    },
    shadow: {
      blocked: 'Sans effet : refusé par {{rule}} ({{scope}})',
      asked: 'Sans effet : {{rule}} fait demander ({{scope}})',
      redundant: 'Superflue : {{rule}} dit déjà la même chose ({{scope}})',
    },
    failed: {
      title: 'Les règles n’ont pas pu être lues',
      text: 'Elles s’appliquent quand même. Réessayez dans un instant.',
      retry: 'Réessayer',
    },
    empty: {
      filteredTitle: 'Aucune règle ici',
      filteredText: 'D’autres règles s’appliquent peut-être ailleurs.',
      reset: 'Voir toutes les règles',
      noneTitle: 'Vous n’avez pas encore de règles',
      noneText:
        'Dites par exemple ce que vos agents peuvent faire sans demander, ou ce qu’ils ne doivent jamais faire.',
    },
    write: {
      text: 'Règle',
      textHint:
        'L’outil, puis entre parenthèses ce à quoi la règle s’applique. Refuser un programme n’empêche pas d’autres programmes de faire la même chose : « find -delete » efface aussi.',
      examples: 'Exemples :',
      behavior: 'Effet',
      scope: 'Où elle s’applique',
      scopeHint: 'Vous ne pourrez plus le changer.',
      newTitle: 'Ajouter une règle',
      editTitle: 'Modifier la règle',
      close: 'Fermer',
      cancel: 'Annuler',
      newSubmit: 'Ajouter',
      editSubmit: 'Enregistrer',
    },
    remove: {
      title: 'Supprimer cette règle ?',
      text: 'Elle ne s’appliquera plus, même pour les agents au travail.',
      close: 'Fermer',
      cancel: 'Garder',
      confirm: 'Supprimer',
    },
    refusal: {
      exists: 'Cette règle existe déjà ici. Modifiez-la pour changer son effet.',
      adminOnly: 'Seuls les administrateurs décident pour tout l’espace de travail.',
      stale: 'Cette règle a été modifiée ailleurs. Fermez cette fenêtre pour la relire.',
      gone: 'Cette règle, ou ce à quoi elle appartient, n’existe plus.',
      unknown: 'Cela n’a pas fonctionné. Réessayez.',
    },
    local: {
      title: 'Sur cet appareil',
      intro: 'Règles que seul cet appareil garde, et celles d’agents au travail.',
      empty: 'Aucune règle sur cet appareil',
      partlyRead: 'Certaines règles n’ont pas pu être lues.',
      removeRule: 'Supprimer {{rule}}',
      removeFailed: 'La règle n’a pas pu être supprimée.',
      where: {
        run: 'Un agent au travail',
        thread: 'Une conversation',
        project: 'Un projet',
        person: 'Cet appareil',
        workspace: 'Espace de travail',
      },
    },
    judge: {
      title: 'Quelqu’un juge pour vous',
      intro:
        'Là où un agent vous demanderait, un modèle décide si c’est sans danger. Pour ce qui est définitif, vous êtes toujours consulté.',
      workspaceTitle: 'Dans l’espace de travail',
      workspaceLabel: 'Permettre de faire juger les actions',
      workspaceOnHint: 'Chacun choisit pour ses propres agents.',
      workspaceOffHint: 'Les agents demandent toujours à la personne.',
      personTitle: 'Pour vos agents',
      personLabel: 'Faire juger ce que vos agents demandent',
      onHint: 'Vous êtes interrompu plus rarement.',
      offHint: 'Vos agents vous demandent toujours eux-mêmes.',
      notAllowedHint: 'Votre espace de travail ne le permet pas.',
    },
  },
} as const;

export default joinTexts(rules, ruleRefusals);
