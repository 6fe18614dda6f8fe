import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()({
  layoutEditor: {
    phIconNameOptional: 'Name of an icon (optional)',
    addImageShort: 'Add a picture',
    phDescription: 'Description',

    phDate: 'Date',
    phEventTitle: 'What happens?',
    deleteEvent: 'Delete the event',
    addEvent: 'Add an event',

    phStepTitle: 'Title of the step',
    deleteStep: 'Delete the step',
    addStep: 'Add a step',

    cardFront: 'Front',
    phCardFront: 'Question or term',
    cardBack: 'Back',
    phCardBack: 'Answer or definition',
    deleteCard: 'Delete the card',
    addCard: 'Add a card',

    phSectionTitle: 'Title of the panel',
    phContent: 'What it unfolds',
    startOpen: 'Open from the start',
    deleteSection: 'Delete the panel',
    addSectionPlus: 'Add a panel',

    phTabLabel: 'Name of the tab',
    phTabContent: 'Text of the tab',
    deleteTab: 'Delete the tab',
    addTab: 'Add a tab',
  },
});
