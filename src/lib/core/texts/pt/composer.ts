import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/composer.ts';

export default translationOf<typeof french>()({
  chat: {
    composer: {
      scope: {
        title: 'O agente trabalha em',
        deck: 'Toda a apresentação',
        slide: 'Este diapositivo',
        selection: 'O elemento escolhido',
      },
      start: 'O que quer fazer?',
      message: 'Escrever uma mensagem',
      say: 'Acrescentar algo para o agente',
      answer: 'Escrever a sua resposta',
      sendAnswer: 'Enviar a resposta',
      readOnly: 'Pode ler esta conversa, mas não escrever nela.',
      freedom: 'Alterar ficheiros',
      attach: 'Anexar',
      dictate: 'Ditar',
      endDictation: 'Terminar o ditado',
      drop: 'Largue os ficheiros aqui',
      model: 'Modelo',
      chosenModel: 'Modelo: {{model}}',
      calibre: {
        nano: 'Nano, o mais rápido',
        flash: 'Flash, para todos os dias',
        max: 'Max, para tarefas difíceis',
      },
      effort: 'Tempo para pensar',
      effortLevel: { low: 'Curto', medium: 'Habitual', high: 'Longo' },
    },
    permAuto: 'Trabalhar sozinho',
    permAutoSub: 'O agente altera ficheiros sem perguntar.',
    permAskEdits: 'Perguntar antes de alterar',
    permAskEditsSub: 'O agente pergunta antes de alterar um ficheiro.',
    signInAgain: {
      message: 'Inicie sessão novamente para enviar esta mensagem. O texto fica aqui.',
      start: 'Inicie sessão novamente para começar esta conversa. O texto fica aqui.',
      act: 'Iniciar sessão',
      failed: 'Não foi possível iniciar sessão. Tente novamente dentro de momentos.',
    },
  },
  slashMenu: { paletteLabel: 'Comandos' },
  refPalette: { anchor: 'Atalho', noSlide: 'Nenhum diapositivo' },
});
