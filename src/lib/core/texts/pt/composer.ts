import { translationOf } from '../dictionary.ts';
import type french from '../fr/composer.ts';

export default translationOf<typeof french>()({
  chat: {
    composer: {
      start: 'O que há para fazer?',
      message: 'Escrever uma mensagem',
      say: 'Acrescentar algo para o agente',
      answer: 'Escrever a resposta',
      sendAnswer: 'Enviar a resposta',
      readOnly: 'Esta conversa pode ser lida, mas não é possível escrever nela.',
      freedom: 'Alterar ficheiros',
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
      message: 'Para enviar esta mensagem, é preciso iniciar sessão novamente. O texto fica aqui.',
      start: 'Para começar esta conversa, é preciso iniciar sessão novamente. O texto fica aqui.',
      act: 'Iniciar sessão',
      failed: 'Não foi possível iniciar sessão. Tente novamente dentro de momentos.',
    },
  },
  slashMenu: { paletteLabel: 'Comandos' },
  refPalette: { anchor: 'Atalho', noSlide: 'Nenhum diapositivo' },
});
