import type { start as french } from '../fr/start.ts';
import { translationOf } from '../dictionary.ts';

export const start = translationOf<typeof french>()({
  greeting: 'Olá, {{name}}',
  signedInAs: 'Sessão iniciada como {{email}}',
  home: 'Início',
  settings: 'Definições',
  signOut: 'Terminar sessão',
  projects: 'Projetos',
  noProjects: 'Ainda não há projetos',
  threads: 'Conversas',
  noThreads: 'Ainda não há conversas',
  untitled: 'Sem título',
  ask: 'O que gostaria de fazer?',
  answer: 'Responder',
  working: 'O agente está a trabalhar…',
  asking: 'O agente aguarda a sua resposta',
  finished: 'Concluído',
  reconnecting: 'Ligação perdida. A página recupera sozinha…',
  newThread: 'Nova',
  send: 'Enviar',
  stop: 'Parar',
});
