import type { FlowRow } from '../kinds/flow/flowKind.ts';
import type { ToolFacts } from '#lib/bridge/runEvents/toolFacts.ts';
import { literal, phrase, type FactText } from './factText.ts';

export interface TaskOutputFact {
  /** It waited, or waits, for the task. */
  stopwatch: boolean;
  live: boolean;
  verb: FactText;
  note?: FactText;
  /** The last lines of the task's output. */
  tail?: FactText;
}

/** What a look at a task in the background brought; undefined when there is nothing to tell yet. */
export function taskOutputFact(row: FlowRow, now: number): TaskOutputFact | undefined {
  if (row.toolName?.toLowerCase() !== 'taskoutput') return undefined;
  const { facts = {}, live = false } = row;
  const { wait } = facts;
  const label = wait?.label;
  const tail = wait?.tail ? { tail: literal(wait.tail) } : {};
  const lines = linesNote(facts);

  if (row.toolArgs?.['block'] === false) {
    if (live || !wait) return undefined;
    const verb = label
      ? phrase('chat.facts.outputOf', { label })
      : phrase('chat.facts.outputOfTask');
    return { stopwatch: false, live: false, verb, ...(lines && { note: lines }) };
  }
  if (live) {
    const verb = label
      ? phrase('chat.facts.waitingFor', { label })
      : phrase('chat.facts.waitingForTask');
    const note = phrase('chat.facts.seconds', { s: secondsOf(row, now) });
    return { stopwatch: true, live, verb, note, ...tail };
  }
  if (wait?.outcome === undefined) return undefined;
  const verb = label ? phrase('chat.facts.waited', { label }) : phrase('chat.facts.waitedTask');
  const note = outcomeNote(wait, secondsOf(row, row.completedAt ?? now)) ?? lines;
  return { stopwatch: true, live, verb, ...(note && { note }), ...tail };
}

function outcomeNote(wait: NonNullable<ToolFacts['wait']>, s: number): FactText | undefined {
  const { exitCode, port, url, until: text } = wait;
  switch (wait.outcome) {
    case 'task_ended':
      return exitCode === undefined
        ? phrase('chat.facts.ended')
        : phrase('chat.facts.endedWithCode', { code: exitCode });
    case 'condition_met':
      if (port !== undefined) return phrase('chat.facts.portOpenAfter', { port, s });
      if (url) return phrase('chat.facts.urlAnswersAfter', { url, s });
      return text
        ? phrase('chat.facts.textAppearedAfter', { text, s })
        : phrase('chat.facts.conditionMetAfter', { s });
    case 'timeout':
      return wait.newOutput
        ? phrase('chat.facts.stillRunningAfter', { s })
        : phrase('chat.facts.timeoutNoOutput');
    case 'interrupted_by_person':
      return phrase('chat.facts.interruptedByPerson', { s });
    default:
      return undefined;
  }
}

function linesNote({ lines }: ToolFacts): FactText | undefined {
  return lines === undefined ? undefined : phrase('chat.facts.lines', { n: lines });
}

function secondsOf({ startedAt, timestamp }: FlowRow, end: number): number {
  return Math.max(0, Math.round((end - (startedAt ?? timestamp)) / 1000));
}
