import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()({
  layoutEditor: {
    phIconNameOptional: 'Nombre de un icono (opcional)',
    addImageShort: 'Añadir una imagen',
    phDescription: 'Descripción',

    phDate: 'Fecha',
    phEventTitle: '¿Qué ocurre?',
    deleteEvent: 'Eliminar el acontecimiento',
    addEvent: 'Añadir un acontecimiento',

    phStepTitle: 'Título del paso',
    deleteStep: 'Eliminar el paso',
    addStep: 'Añadir un paso',

    cardFront: 'Anverso',
    phCardFront: 'Pregunta o término',
    cardBack: 'Reverso',
    phCardBack: 'Respuesta o definición',
    deleteCard: 'Eliminar la tarjeta',
    addCard: 'Añadir una tarjeta',

    phSectionTitle: 'Título del panel',
    phContent: 'Lo que se despliega',
    startOpen: 'Abierto desde el principio',
    deleteSection: 'Eliminar el panel',
    addSectionPlus: 'Añadir un panel',

    phTabLabel: 'Nombre de la pestaña',
    phTabContent: 'Texto de la pestaña',
    deleteTab: 'Eliminar la pestaña',
    addTab: 'Añadir una pestaña',
  },
});
