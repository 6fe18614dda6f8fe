export default {
  layoutEditor: {
    phIconNameOptional: 'Nom d’une icône (facultatif)',
    addImageShort: 'Ajouter une image',
    phDescription: 'Description',

    phDate: 'Date',
    phEventTitle: 'Que se passe-t-il ?',
    deleteEvent: 'Supprimer l’événement',
    addEvent: 'Ajouter un événement',

    phStepTitle: 'Titre de l’étape',
    deleteStep: 'Supprimer l’étape',
    addStep: 'Ajouter une étape',

    cardFront: 'Recto',
    phCardFront: 'Question ou terme',
    cardBack: 'Verso',
    phCardBack: 'Réponse ou définition',
    deleteCard: 'Supprimer la carte',
    addCard: 'Ajouter une carte',

    phSectionTitle: 'Titre du volet',
    phContent: 'Ce qui se déplie',
    startOpen: 'Ouvert dès le début',
    deleteSection: 'Supprimer le volet',
    addSectionPlus: 'Ajouter un volet',

    phTabLabel: 'Nom de l’onglet',
    phTabContent: 'Texte de l’onglet',
    deleteTab: 'Supprimer l’onglet',
    addTab: 'Ajouter un onglet',
  },
} as const;
