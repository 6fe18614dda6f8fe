import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()({
  layoutEditor: {
    phIconNameOptional: 'Nome de um ícone (opcional)',
    addImageShort: 'Adicionar uma imagem',
    phDescription: 'Descrição',

    phDate: 'Data',
    phEventTitle: 'O que acontece?',
    deleteEvent: 'Eliminar o acontecimento',
    addEvent: 'Adicionar um acontecimento',

    phStepTitle: 'Título do passo',
    deleteStep: 'Eliminar o passo',
    addStep: 'Adicionar um passo',

    cardFront: 'Frente',
    phCardFront: 'Pergunta ou termo',
    cardBack: 'Verso',
    phCardBack: 'Resposta ou definição',
    deleteCard: 'Eliminar o cartão',
    addCard: 'Adicionar um cartão',

    phSectionTitle: 'Título do painel',
    phContent: 'O que se abre',
    startOpen: 'Aberto desde o início',
    deleteSection: 'Eliminar o painel',
    addSectionPlus: 'Adicionar um painel',

    phTabLabel: 'Nome do separador',
    phTabContent: 'Texto do separador',
    deleteTab: 'Eliminar o separador',
    addTab: 'Adicionar um separador',
  },
});
