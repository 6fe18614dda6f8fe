import { recall } from '../memory/finding.ts';
import { whereMemoryIsOff } from '../memory/whereMemoryIsOff.ts';
import { scenarioNamed } from './play.ts';
import type { Work } from './work.ts';

/** At its start a run gets what the agent knows of the person and the project, and tells it. */
export function recallForRun({ service, run, log }: Work): void {
  const off = whereMemoryIsOff(service, run);
  if (off) return log.event(run, 'memory.startup_recall', { outcome: 'disabled', off });
  const recalled = recall(service, run, run.subject);
  if (recalled.length === 0) return;
  log.event(run, 'memory.startup_recall', { outcome: 'recalled' });
  log.event(run, 'memory.recalled', { ids: recalled.map(({ id }) => id) });
  const texts = recalled.map(({ body }) => body);
  const known = scenarioNamed(service, run.scenario)?.remembers?.(texts, run.locale, run.answers);
  run.answers = { ...run.answers, ...known };
}
