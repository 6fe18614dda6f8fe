import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/start.ts';

export default translationOf<typeof french>()({
  start: {
    greeting: 'Hello {{name}}',
    home: 'Home',
    settings: 'Settings',
    signOut: 'Sign out',
    projects: 'Start in a project',
    threads: 'Latest conversations',
    noThreads: 'No conversations yet',
    untitled: 'Untitled',
    reconnecting: 'Connection lost. The page will catch up by itself…',
    inProject: 'New conversation in the project “{{project}}”',
    leaveProject: 'Start outside this project',
    noModel:
      'No language model is connected yet. These requests work right away, from written examples:',
    connect: 'Connect a model',
    connectHow:
      'Start Dovrane again with the address of a model server, on this computer or elsewhere:',
    connectMore:
      'It has to speak the “chat completions” protocol. Choose its model with --llm-model NAME, and name the file with its key with --llm-key-file FILE.',
    idle: 'Conversation',
    running: 'An agent is working here',
    waiting: 'Waiting for your answer',
  },
  splash: { workspace: 'The workspace for learning and working with agents', signIn: 'Sign in' },
});
