import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()({
  chat: {
    liveWork: {
      stopAgent: 'Stop',
      stopAgentConfirm: 'Stop this agent',
      retry: 'Gives the same task to a new agent',
      retryFailed: 'The task couldn’t be started again. Try again in a moment.',
      pageStopAsked: 'The agent stops as soon as it has finished what it is doing.',
      pageStopFailed: 'The agent couldn’t be stopped. Try again in a moment.',
      hereRunning: '{{n}} {{n:agent works|agents work}} here',
      agentsOne: '1 agent',
      agents: '{{n}} agents',
      foldName: '{{name}} × {{n}}',
      panelHead: '{{running}} of {{total}} {{total:agent|agents}} working',
      panelHeadIdle: '{{total}} {{total:agent|agents}}',
      filterLabel: 'Agents shown',
      filterRunning: 'Working',
      filterDone: 'Done',
      filterFailed: 'Cut short',
      filterAll: 'All',
      panelEmpty: 'No agent has helped here yet.',
      close: 'Close this agent’s work',
      views: 'What is shown',
      steps: 'Steps',
      report: 'Report',
      noReport: 'This agent left no report.',
      reportToCome: 'The report comes when the agent has finished.',
      reportUnread: 'The report couldn’t be read.',
      unread: 'This agent’s work couldn’t be read.',
      say: 'Say something to this agent',
      said: 'You: {{text}}',
      saidTooLate: 'The agent ended before it could read your message.',
      sayFailed: 'Your message didn’t get through. Try again in a moment.',
    },
  },
});
