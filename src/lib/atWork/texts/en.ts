import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()({
  agents: {
    title: 'Agents at work',
    none: 'No agent is working right now',
    noneText: 'Those that work for you appear here: you see how far they are, and can stop them.',
    workspace: { onThisComputer: 'On this computer' },
    activeCount: '{{n}} at work',
    queuePosition: 'Place {{n}} in the queue',
    exceptions: '{{n}} {{n:exception|exceptions}}',
    steps: '{{n}} {{n:step|steps}}',
    thoughts: '{{n}} {{n:thought|thoughts}}',
    running: 'At work',
    waiting: 'Waiting for you',
    queued: 'Waiting',
  },
  canvas: { finished: 'Finished' },
  common: { kill: 'Force stop', killed: 'Force-stopped' },
  monitor: {
    title: 'Agent log',
    agentFilter: 'Agent',
    allAgents: 'All agents',
    levelFilter: 'Level',
    levelAll: 'All',
    level: {
      L1: 'Start and end',
      L2: 'Steps',
      L3: 'Thoughts',
      exception: 'Problem',
      info: 'Information',
    },
    eventCount: '{{n}} {{n:event|events}}',
    empty: 'Nothing to report yet',
    emptyText: 'What agents do appears here as it happens.',
  },
});
