import type { runDetail as french } from '../fr/runDetail.ts';
import { translationOf } from '../dictionary.ts';

export const runDetail = translationOf<typeof french>()({
  runDetail: 'Como surgiu a resposta',
  closePanel: 'Fechar os detalhes',
  plan: 'Plano',
  thought: 'Reflexão',
  errors: 'Erros',
  result: 'Resultado',
  noEventYet: 'O agente ainda não fez nada.',
  unread: 'Não foi possível ler os detalhes.',
  phase: {
    queued: 'Em fila',
    held: 'Em espera',
    running: 'Em curso',
    suspended: 'Aguarda uma resposta',
    stopped: 'Parado',
    completed: 'Concluído',
    failed: 'Falhado',
  },
});
