import type { login as french } from '../fr/login.ts';
import { translationOf } from '../dictionary.ts';

export const login = translationOf<typeof french>()({
  title: 'Learn and work with agents',
  lead: 'Ask a question, hand over a task, and keep everything that comes of it.',
  language: 'Language',
  finish: 'Finish signing up',
  otherAccount: 'Use another account',
  unreachable: 'The service isn’t responding. Check your network, then try again.',
  inBrowser: 'Signing in continues in your browser…',
  openAgain: 'Open the browser again',
  check: 'I’m done',
  notYet: 'You aren’t signed in yet. Finish in your browser first.',
  unconfigured:
    'This version of Dovrane doesn’t know where to sign in. The website has the complete one.',
  site: 'Dovrane website',
  madeBy: 'Made by',
  local: {
    title: 'Sign in to Dovrane',
    explanation:
      'This is a local service running on this computer. An e-mail address is all it takes: nothing is sent, and your account stays here.',
    email: 'E-mail address',
    submit: 'Continue',
    invalidEmail: 'Enter a complete e-mail address, such as name@example.com.',
  },
});
