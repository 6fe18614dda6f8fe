import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()({
  ideasPage: {
    title: 'Ideias',
    subtitle: 'Pequenos passos seguintes, com um clique.',
    empty: 'Sem ideias de momento. Surgem do que se lê e revê.',
  },
  ideas: {
    head: 'E a seguir?',
    all: 'Todas as ideias',
    failed: 'Não foi possível carregar as ideias.',
    later: 'Mais tarde',
    laterFor: 'Mais tarde: {{idea}}',
    actFailed: 'Não funcionou. Tente novamente.',
    checkpointTitle: 'Sabe-se mesmo «{{deck}}»?',
    checkpointLine: 'Uma verificação curta, depois uma a cada 30 dias.',
    checkpointAct: 'Criar a verificação',
    checkpointDone: 'A verificação está pronta.',
    nudgeTitle: 'Lembrar quem se atrasa em «{{name}}»',
    nudgeLine: 'Quem se atrasa recebe um lembrete por si só',
    nudgeAct: 'Ativar',
    goalPlanTitle: 'Um plano para «{{title}}»',
    goalPlanLine: 'O seu coach sugere o que poderia seguir todas as semanas.',
    goalPlanAct: 'Pedir um plano',
    studyDocTitle: 'Reter «{{title}}»',
    studyDocLine: 'Este documento foi lido esta semana. Um agente pode fazer cartões com ele.',
    studyDocAct: 'Fazer cartões',
    studyDocPrompt: 'Fazer cartões de revisão a partir de «{{title}}»',
  },
});
