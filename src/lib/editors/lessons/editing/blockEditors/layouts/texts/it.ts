import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()({
  layoutEditor: {
    phIconNameOptional: 'Nome di un’icona (facoltativo)',
    addImageShort: 'Aggiungi un’immagine',
    phDescription: 'Descrizione',

    phDate: 'Data',
    phEventTitle: 'Che cosa succede?',
    deleteEvent: 'Elimina l’evento',
    addEvent: 'Aggiungi un evento',

    phStepTitle: 'Titolo del passo',
    deleteStep: 'Elimina il passo',
    addStep: 'Aggiungi un passo',

    cardFront: 'Fronte',
    phCardFront: 'Domanda o termine',
    cardBack: 'Retro',
    phCardBack: 'Risposta o definizione',
    deleteCard: 'Elimina la carta',
    addCard: 'Aggiungi una carta',

    phSectionTitle: 'Titolo del pannello',
    phContent: 'Ciò che si apre',
    startOpen: 'Aperto dall’inizio',
    deleteSection: 'Elimina il pannello',
    addSectionPlus: 'Aggiungi un pannello',

    phTabLabel: 'Nome della scheda',
    phTabContent: 'Testo della scheda',
    deleteTab: 'Elimina la scheda',
    addTab: 'Aggiungi una scheda',
  },
});
