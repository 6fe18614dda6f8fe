import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()({
  threadDetails: {
    close: 'Fechar os detalhes',
    work: 'Trabalhos',
    files: 'Ficheiros',
    artifacts: 'Documentos',
    artifactsUnread: 'Não foi possível ler os documentos.',
    brought: 'Trazidos para aqui',
    moreArtifacts: 'Mostrar mais documentos',
    show: 'Mostrar',
    empty: 'Ainda não há nada para mostrar aqui.',
    unkept: '{{n}} {{n:ficheiro não foi guardado|ficheiros não foram guardados}} nesta conversa.',
    tasksUnread: 'Não foi possível ler os trabalhos dos agentes.',
    filesUnread: 'Não foi possível ler os ficheiros.',
    state: {
      running: 'Em curso',
      queued: 'Em espera',
      done: 'Concluído',
      failed: 'Falhou',
      stopped: 'Parado',
    },
    ended: {
      done: '{{n}} {{n:concluído|concluídos}}',
      failed: '{{n}} {{n:falhado|falhados}}',
      stopped: '{{n}} {{n:parado|parados}}',
    },
    watch: 'Ver o que {{name}} faz',
    stop: 'Parar',
    stopNow: 'Parar este trabalho',
    stopping: 'A parar',
    exitCode: 'O comando terminou com o código {{n}}.',
    find: 'Encontrar um ficheiro',
    clear: 'Limpar a pesquisa',
    none: 'Nenhum ficheiro tem este nome.',
    more: 'Mostrar mais ficheiros',
  },
});
