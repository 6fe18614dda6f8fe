import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()({
  layoutEditor: {
    phIconNameOptional: 'Name eines Symbols (optional)',
    addImageShort: 'Bild hinzufügen',
    phDescription: 'Beschreibung',

    phDate: 'Datum',
    phEventTitle: 'Was geschieht?',
    deleteEvent: 'Ereignis löschen',
    addEvent: 'Ereignis hinzufügen',

    phStepTitle: 'Titel des Schritts',
    deleteStep: 'Schritt löschen',
    addStep: 'Schritt hinzufügen',

    cardFront: 'Vorderseite',
    phCardFront: 'Frage oder Begriff',
    cardBack: 'Rückseite',
    phCardBack: 'Antwort oder Erklärung',
    deleteCard: 'Karte löschen',
    addCard: 'Karte hinzufügen',

    phSectionTitle: 'Titel des Abschnitts',
    phContent: 'Was sich öffnet',
    startOpen: 'Von Anfang an offen',
    deleteSection: 'Abschnitt löschen',
    addSectionPlus: 'Abschnitt hinzufügen',

    phTabLabel: 'Name der Registerkarte',
    phTabContent: 'Text der Registerkarte',
    deleteTab: 'Registerkarte löschen',
    addTab: 'Registerkarte hinzufügen',
  },
});
