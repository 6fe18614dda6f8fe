import { t } from '#lib/core/translate.svelte.ts';
import type { ShellOpCard } from '../../rules/opCard.ts';
import type { StepState } from '../../sentences/toolWords.ts';

const ACTIONS = {
  exec: 'Exec',
  view: 'View',
  wait: 'Wait',
  send: 'Send',
  kill: 'Kill',
} as const satisfies Record<ShellOpCard['action'], string>;

const STATES = {
  running: 'Run',
  done: 'Done',
  error: 'Fail',
} as const satisfies Record<StepState, string>;

/** What an agent does, did or could not do with a shell. */
export function shellVerb(action: ShellOpCard['action'], state: StepState): string {
  return t(`opCards.shell${ACTIONS[action]}${STATES[state]}`);
}

/** What a person calls a session; every thread has one without a name. */
export function shellSession(session: string): string {
  return session === 'default' ? t('opCards.shellDefaultSession') : session;
}
