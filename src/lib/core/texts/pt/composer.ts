import type { composer as composerFrench, slashMenu as slashMenuFrench } from '../fr/composer.ts';
import { translationOf } from '../dictionary.ts';

export const composer = translationOf<typeof composerFrench>()({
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
    effortLevel: {
      low: 'Curto',
      medium: 'Habitual',
      high: 'Longo',
    },
    memory: {
      title: 'Memórias nesta conversa',
      on: 'Usar e acrescentar',
      off: 'Não usar',
      offInSettings: 'A memória está desligada nas definições.',
      heldBy: '{{who}} desligou-as para esta conversa.',
    },
  },
  meters: {
    context: 'Espaço restante',
    contextTitle: 'O que o agente consegue ter presente',
    contextFresh: 'todo livre',
    valueFree: '{{percent}}%',
    contextLeft: '{{name}}: {{percent}}%',
    contextTokens: '{{used}} de {{window}} tokens usados',
  },
  signInAgain: {
    message: 'Para enviar esta mensagem, é preciso iniciar sessão novamente. O texto fica aqui.',
    start: 'Para começar esta conversa, é preciso iniciar sessão novamente. O texto fica aqui.',
    act: 'Iniciar sessão',
    failed: 'Não foi possível iniciar sessão. Tente novamente dentro de momentos.',
  },
});

export const slashMenu = translationOf<typeof slashMenuFrench>()({
  paletteLabel: 'Comandos',
});
