import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/start.ts';

export default translationOf<typeof french>()({
  start: {
    greeting: 'Olá, {{name}}',
    home: 'Início',
    settings: 'Definições',
    signOut: 'Terminar sessão',
    projects: 'Começar num projeto',
    threads: 'Últimas conversas',
    noThreads: 'Ainda não há conversas',
    untitled: 'Sem título',
    reconnecting: 'Ligação perdida. A página volta a ligar-se sozinha…',
    inProject: 'Nova conversa no projeto «{{project}}»',
    leaveProject: 'Começar fora deste projeto',
    noModel:
      'Ainda não há nenhum modelo de linguagem ligado. Estes pedidos funcionam desde já, com exemplos escritos:',
    connect: 'Ligar um modelo',
    connectHow:
      'Reinicie o Dovrane com o endereço de um servidor de modelos, neste computador ou noutro lugar:',
    connectMore:
      'Tem de falar o protocolo «chat completions». O modelo escolhe-se com --llm-model NOME e o ficheiro com a chave indica-se com --llm-key-file FICHEIRO.',
    idle: 'Conversa',
    running: 'Um agente está a trabalhar aqui',
    waiting: 'À espera da sua resposta',
  },
  splash: { workspace: 'O espaço para aprender e trabalhar com agentes', signIn: 'Iniciar sessão' },
});
