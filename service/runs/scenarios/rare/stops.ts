import type { Scenario, Values } from '../../../area/scenario.ts';
import { CLOSING, tell } from './staging.ts';

const NOTE = {
  en: 'The rest can wait until tomorrow.',
  fr: 'Le reste peut attendre demain.',
  de: 'Der Rest hat bis morgen Zeit.',
  it: 'Il resto può aspettare domani.',
  es: 'El resto puede esperar a mañana.',
  pt: 'O resto pode ficar para amanhã.',
};

const WHY: Record<string, Values> = {
  person: { cause: 'person' },
  personEarlier: { cause: 'person_stopped', note: NOTE },
  turnEnd: { cause: 'turn_ended' },
  deadline: { cause: 'deadline', note: NOTE },
  // Another agent gives no cause, only its words.
  parent: { note: NOTE },
};

/** A run for everything that can stop one. */
export const stops: readonly Scenario[] = Object.entries(WHY).map(([name, why]) => ({
  name: `stop-${name}`,
  title: `Stopped: ${name}`,
  steps: [
    { does: 'say', words: CLOSING },
    tell(
      'notification.info',
      { kind: 'run_stopped', ...why, ...(name === 'parent' && { stoppedBy: 'parent' }) },
      'Stopped',
    ),
    { does: 'stop', why, words: 'Stopped' },
  ],
}));
