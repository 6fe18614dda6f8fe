import type { Scenario, Text } from '../../../area/scenario.ts';
import { CLOSING, now, stagedCall, tell } from './staging.ts';

const READER = '{{run}}-reader';
const CRITIC = '{{run}}-critic';

const READ: Text = {
  en: 'Read the minutes',
  fr: 'Lire les procès-verbaux',
  de: 'Protokolle lesen',
  it: 'Leggere i verbali',
  es: 'Leer las actas',
  pt: 'Ler as atas',
};

const FOUND: Text = {
  en: 'The date was moved twice.',
  fr: 'La date a été déplacée deux fois.',
  de: 'Das Datum wurde zweimal verschoben.',
  it: 'La data è stata spostata due volte.',
  es: 'La fecha se cambió dos veces.',
  pt: 'A data foi mudada duas vezes.',
};

/** Starts other agents, hears from them, and hands over to an assistant. */
export const delegation: Scenario = {
  name: 'delegation',
  title: 'Agents that help an agent',
  steps: [
    ...stagedCall({
      id: 'launch',
      tool: 'agent',
      title: READ,
      args: { prompt: READ },
      meanwhile: [
        tell('task.launched', {
          taskId: READER,
          stepId: '{{run}}-launch',
          agentType: 'researcher',
          title: READ,
        }),
        tell('task.launched', { taskId: CRITIC, stepId: '{{run}}-launch', agentType: 'reviewer' }),
        tell('task.launched', {
          taskId: '{{run}}-assistant',
          stepId: '{{run}}-launch',
          agentType: 'assistant',
          handoff: { role: 'secretary' },
        }),
      ],
    }),
    tell('agent.message_sent', { taskId: READER, kind: 'progress', note: '2 / 5' }),
    tell('agent.message_sent', {
      taskId: READER,
      kind: 'finding',
      messageId: 'date',
      claim: FOUND,
      evidence: 'minutes.md:12',
      severity: 'medium',
      verdict: 'confirmed',
    }),
    tell('agent.message_sent', {
      taskId: CRITIC,
      kind: 'question',
      question: {
        en: 'Which of the two dates was announced?',
        fr: 'Laquelle des deux dates a été annoncée ?',
        de: 'Welches der beiden Daten wurde bekannt gegeben?',
        it: 'Quale delle due date è stata annunciata?',
        es: '¿Cuál de las dos fechas se anunció?',
        pt: 'Qual das duas datas foi anunciada?',
      },
      answerBy: (at) => at + 60_000,
    }),
    tell('injection.received', { messageId: '{{run}}-hint' }),
    tell('injection.prioritized', { messageId: '{{run}}-hint' }),
    tell('injection.routed', { messageId: '{{run}}-hint', taskId: CRITIC }),
    tell('injection.acknowledged', { messageId: '{{run}}-hint' }),
    {
      does: 'use',
      tool: 'write',
      words: READ,
      with: { path: 'findings.md', text: FOUND },
    },
    tell('task.notification_ready', { taskId: READER, status: 'completed' }),
    tell('task.notification_ready', { taskId: CRITIC, status: 'stopped' }),
    tell('task.notification_ready', { taskId: '{{run}}-assistant', status: 'completed' }),
    {
      does: 'note',
      words: FOUND,
      metadata: {
        kind: 'agent_notification',
        agentJobId: READER,
        agentType: 'researcher',
        status: 'completed',
        title: READ,
        ending: { ending: { kind: 'reported' }, via: 'report', result: FOUND },
        attempt: 2,
        continued: true,
        reportPath: 'findings.md',
        startedAt: now,
      },
    },
    { does: 'say', words: CLOSING },
  ],
};
