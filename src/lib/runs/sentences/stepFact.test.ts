/*
 * Checks the line that a step of a run is shown as, from the row's data to the text in a language.
 * A helper fills up a partial row, composes its facts for a fixed moment and joins icon, state and
 * texts with bars, so that each case compares a single string. One group covers steps in general,
 * the other the waiting for background tasks.
 */
import { beforeAll, describe, expect, it } from 'vitest';
import { speak } from '#lib/shell/testTexts.ts';
import { factTextIn, type FactText } from './factText.ts';
import { composeStepFact, type StepRow } from './stepFact.ts';

// The cases are read in English unless they ask for French, so both languages are set up before
// the first one.
beforeAll(async () => {
  await speak('en');
  await speak('fr');
});

/**
 * An arbitrary fixed moment. Every time below is an offset from it, so the durations do not depend
 * on the clock.
 */
const START = 1_000_000;

/** The line as it is read: its icon, and its texts in the order of the page. */
function lineOf(step: Partial<StepRow>, locale = 'en', now = START + 12_300): string {
  // The smallest row that is valid; a case's own fields come last and replace these.
  const row: StepRow = {
    kind: 'flow',
    id: 's',
    timestamp: START,
    category: 'action',
    text: '',
    ...step,
  };
  // The moment is passed in, 12.3 seconds after the start by default, which is why steps still
  // running read "12 s".
  const { glyph, state, verb, object, meta, note, tail } = composeStepFact(row, now);
  // A missing fact becomes an empty text. No-break spaces are made plain to keep the expected
  // lines readable; the narrow ones stay.
  const write = (fact?: FactText) =>
    fact ? factTextIn(locale, fact).replaceAll('\u00A0', ' ') : '';
  // Empty texts keep their place between the bars, so a text that moves to another position fails
  // the case.
  return [`${glyph} ${state}`, ...[verb, object, meta, note, tail].map(write)].join(' | ');
}

describe('the line of a step', () => {
  // The same 1234 ms read "1 s" after a command but "1.2 s" in the sentence of a thought.
  const finished = { startedAt: START, completedAt: START + 1234 };

  // Some expectations need working out. In the running search the blank query is passed over for
  // the first of the list, and a budget of 60,001 ms is rounded up to 2 min. Of the four addresses
  // one is empty, so after shom.fr there are 2 others. The summary shrinks 8,000 tokens to 2,800,
  // and the 5,200 freed are 65%. Steps that were not run or broke off are named by what they would
  // do, not as done: "Delete file", "Send a message".
  it.each<[string, Partial<StepRow>, string]>([
    [
      'a command',
      { toolName: 'Bash', toolArgs: { command: 'cd site && CI=1 npm test -- --run' }, ...finished },
      'terminal done | Ran the command | npm test | 1 s |  | ',
    ],
    [
      'a command that failed in the end',
      { toolName: 'bash', facts: { exitCode: 2 }, ...finished, completedAt: START + 300 },
      'terminal done | Ran the command |  | 300 ms | exit code 2 | ',
    ],
    [
      'a running search',
      {
        toolName: 'web_search',
        toolArgs: { query: ' ', queries: ['tides in Brittany', 'tide tables'] },
        live: true,
        startedAt: START,
        liveMessage: 'Second page.',
        stalledBudgetMs: 60_001,
      },
      'tool running | Searching the web | “tides in Brittany” | 12 s | Second page. This is taking longer than expected (2 min). | ',
    ],
    [
      'pages, which say more than their number',
      {
        toolName: 'web_fetch',
        toolArgs: { urls: ['https://www.shom.fr/a', 'https://meteo.fr/b', '', 'https://c.fr'] },
        facts: { domains: ['shom.fr'] },
      },
      'tool done | Read the web page | shom.fr and 2 others |  |  | ',
    ],
    [
      'a file by the title of its step, with its facts',
      { toolName: 'read_file', stepTitle: 'read_file: notes.md', facts: { range: [1, 1200] } },
      'readFile done | Read the file | notes.md |  | lines 1 to 1,200 | ',
    ],
    [
      'a call by its arguments, and why it failed',
      {
        toolName: 'files_copy',
        toolArgs: { path: 'Plan.docx' },
        category: 'error',
        errorMessage: 'Error: 423\n at copy',
      },
      'copy error | Couldn’t copy the file | Plan.docx |  | 423 | ',
    ],
    [
      'a refusal by what it means',
      {
        toolName: 'files_search',
        toolArgs: { query: 'plan' },
        category: 'error',
        errorMessage: 'HTTP 423',
        facts: { m365Refusal: { code: 'locked' } },
      },
      'search error | Couldn’t look for files | “plan” |  | Someone is editing this file right now. | ',
    ],
    [
      'a call that was not run claims nothing',
      { toolName: 'delete_file', notRun: 'You said no.' },
      'delete done | Delete file |  |  | You said no. | ',
    ],
    [
      'nor does one that was under way when its run ended',
      { toolName: 'mail_send', brokenOff: true, startedAt: START },
      'tool done | Send a message |  |  | The agent stopped during this step. | ',
    ],
    [
      'a tool without texts',
      { toolName: 'mcp__calendar__create_event', category: 'error' },
      'tool error | The tool failed | Create event |  |  | ',
    ],
    [
      'a skill',
      { stepTitle: 'Research: tides in Brittany', text: 'x y' },
      'search done | Researched |  | tides in Brittany |  | ',
    ],
    [
      'a skill without texts that failed',
      { skillId: 'knot_tying', category: 'error' },
      'tool error | Knot tying |  |  | A tool failed. | ',
    ],
    [
      'a thought',
      { titleKind: 'thinking', ...finished },
      'thinking done | Thought for 1.2 s |  |  |  | ',
    ],
    [
      'a step of its own words',
      { titleKind: 'custom', text: 'Packs the suitcase', toolName: 'bash' },
      'tool done | Packs the suitcase |  |  |  | ',
    ],
    ['a step without words', { text: 'node_17' }, 'tool done | Step done |  |  |  | '],
    [
      'a step that broke off',
      { titleKind: 'model_stalled' },
      'thinking done | Step interrupted |  |  | The model stopped responding. | ',
    ],
    [
      'a summary of the conversation',
      {
        titleKind: 'compaction',
        tokensFreed: 5200,
        compaction: { fold: { before: 8000, after: 2800 } },
        facts: { messageSummarised: true },
      },
      'memory done | Summarised the conversation and freed 5,200 tokens |  |  | 65% of the conversation · including your message | ',
    ],
    [
      'a summary that was never finished',
      {
        titleKind: 'compaction',
        compaction: { unfinished: true, fold: { before: 8000, after: 2800 } },
      },
      'memory done | Summary of the conversation interrupted |  |  |  | ',
    ],
  ])('tells %s', (_, step, line) => {
    expect(lineOf(step)).toBe(line);
  });

  it('writes amounts in the language that it is read in', () => {
    const step = { toolName: 'edit', facts: { added: 1200, removed: 3 } };
    // French groups thousands with a narrow no-break space, which the helper leaves alone, so it
    // is spelled out here.
    expect(lineOf(step, 'fr')).toBe(
      'editFile done | A modifié le fichier |  |  | +1\u202F200 −3 | ',
    );
    // Exactly 1000 ms keeps its decimal, with a French comma: "1,0 s" and not "1 s".
    expect(
      lineOf({ titleKind: 'thinking', ...finished, completedAt: START + 1000 }, 'fr'),
    ).toContain('A réfléchi pendant 1,0 s');
  });
});

describe('a task in the background', () => {
  // The wait took 8 seconds, which is where "after 8 s" comes from in the cases of an opened port
  // and of a timeout.
  const waited = { toolName: 'TaskOutput', startedAt: START, completedAt: START + 8000 };

  // What is known of the wait decides the line. While live it shows the 12 seconds up to now and
  // not the 8 up to the completion, with the latest output at the end. Once over, the outcome
  // picks the note: an exit code, an open port or still running. A call that did not block only
  // looked at the output, and an empty wait falls back to the ordinary line of the tool, with its
  // duration. Without a label the text says "the task".
  it.each<[string, Partial<StepRow>, string]>([
    [
      'while it waits',
      { live: true, facts: { wait: { label: 'npm run dev', tail: 'ready' } } },
      'chrono done | Waiting for npm run dev |  |  | 12 s | ready',
    ],
    [
      'that ended',
      { facts: { wait: { outcome: 'task_ended', exitCode: 0 } } },
      'chrono done | Waited for the task |  |  | finished with code 0 | ',
    ],
    [
      'whose port opened',
      { facts: { wait: { label: 'vite', outcome: 'condition_met', port: 5173 } } },
      'chrono done | Waited for vite |  |  | port 5173 open after 8 s | ',
    ],
    [
      'that goes on',
      { facts: { wait: { outcome: 'timeout', newOutput: true } } },
      'chrono done | Waited for the task |  |  | still running after 8 s | ',
    ],
    [
      'that was only looked at',
      { toolArgs: { block: false }, facts: { lines: 3, wait: { label: 'vite' } } },
      'terminal done | Looked at the output of vite |  |  | 3 lines | ',
    ],
    [
      'of which nothing is known',
      { facts: { wait: {} } },
      'terminal done | Read the task’s output |  | 8 s |  | ',
    ],
  ])('%s', (_, step, line) => {
    // The case is spread last, so it adds to the shared wait and could override its times.
    expect(lineOf({ ...waited, ...step })).toBe(line);
  });
});
