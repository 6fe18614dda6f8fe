import type { start as french } from '../fr/start.ts';
import { translationOf } from '../dictionary.ts';

export const start = translationOf<typeof french>()({
  greeting: 'Hello {{name}}',
  signedInAs: 'Signed in as {{email}}',
  home: 'Home',
  settings: 'Settings',
  signOut: 'Sign out',
  projects: 'Projects',
  noProjects: 'No projects yet',
  threads: 'Conversations',
  noThreads: 'No conversations yet',
  untitled: 'Untitled',
  ask: 'What would you like to do?',
  answer: 'Answer',
  working: 'The agent is working…',
  asking: 'The agent is waiting for your answer',
  finished: 'Done',
  reconnecting: 'Connection lost. The page will catch up by itself…',
  newThread: 'New',
  send: 'Send',
  stop: 'Stop',
});
