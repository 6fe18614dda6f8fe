import { t } from '#lib/core/translate.svelte.ts';
import type { ShellOpCard } from './shellKind.ts';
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

const MOST_LINES = 2;
const MOST_CHARACTERS = 200;

/** A command as its card shows it; `cut` when that is not all of it. */
export function commandDisplay(command: string): { text: string; cut: boolean } {
  const lines = command.trimEnd().split('\n');
  const text = lines.slice(0, MOST_LINES).join('\n');
  const cut = lines.length > MOST_LINES || text.length > MOST_CHARACTERS;
  return { text: cut ? `${text.slice(0, MOST_CHARACTERS).trimEnd()}…` : text, cut };
}
