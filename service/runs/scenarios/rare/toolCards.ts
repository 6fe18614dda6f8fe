import type { Scenario } from '../../../area/scenario.ts';
import { CLOSING, stagedCall, tell } from './staging.ts';

const PICTURE = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 160 90">
  <rect width="160" height="90" fill="#9cc4d8" />
  <circle cx="124" cy="24" r="12" fill="#f4d58d" />
  <path d="M0 90V62l40-30 36 34 22-16 62 40z" fill="#3f6b57" />
</svg>
`;

const COUNT = 'total=$(ls src | wc -l) && npm test';

/** A call of every kind that has a card of its own, and some that have none. */
export const toolCards: Scenario = {
  name: 'toolCards',
  title: 'Every kind of tool card',
  steps: [
    {
      does: 'use',
      tool: 'write',
      words: 'Draws a picture',
      with: { path: 'pictures/hills.svg', text: PICTURE },
    },
    {
      does: 'use',
      tool: 'write',
      words: 'Notes',
      with: { path: 'notes.md', text: '# Notes\n\n- hills\n' },
    },
    {
      does: 'use',
      tool: 'append',
      words: 'Another note',
      with: { path: 'notes.md', text: '- a sun above the hills\n' },
    },
    { does: 'use', tool: 'Grep', words: 'Searches', with: { keywords: 'hills', scope: '/' } },
    { does: 'use', tool: 'Glob', words: 'Finds', with: { pattern: '**/*.svg', scope: '/' } },
    { does: 'use', tool: 'read', words: 'Reads what is missing', with: { path: 'missing.md' } },
    { does: 'use', tool: 'delete_file', words: 'Tidies', with: { path: 'notes.md' } },
    ...stagedCall({
      id: 'tests',
      tool: 'bash',
      title: 'Runs the tests',
      args: { command: COUNT },
      result: {
        facts: { exitCode: 1 },
        output:
          '12 passed, 1 failed\n\nexpected "ada@example.org" to be hidden, got [email redacted]\nAPI_KEY=[assignment redacted]',
      },
    }),
    {
      does: 'use',
      tool: 'bash',
      words: 'Sets a timer',
      with: { command: 'sleep 600 &' },
    },
    ...stagedCall({
      id: 'server',
      tool: 'shell',
      title: 'Starts a server',
      args: { action: 'exec', session: 'server', command: 'npm run dev' },
      result: { facts: { background: true }, output: 'ready on port 4173' },
    }),
    ...stagedCall({
      id: 'wait',
      tool: 'TaskOutput',
      title: 'Waits for the server',
      args: { block: true },
      result: {
        facts: { wait: { label: 'server', outcome: 'condition_met', port: 4173, tail: 'ready' } },
      },
    }),
    ...stagedCall({
      id: 'stop-server',
      tool: 'shell',
      title: 'Stops the server',
      args: { action: 'kill', session: 'server' },
    }),
    ...stagedCall({
      id: 'image',
      tool: 'image_generate',
      title: 'Makes an image',
      args: { prompt: 'Green hills under a pale sun, drawn with few shapes', size: '160x90' },
      result: { output: '{"path":"pictures/hills.svg","model":"sketch"}' },
    }),
    ...stagedCall({
      id: 'goto',
      tool: 'browser',
      title: 'Opens a page',
      args: { action: 'goto', url: 'https://timetable.example/' },
      result: { output: '{"page":{"url":"https://timetable.example/","title":"Timetable"}}' },
    }),
    ...['Tab', 'Tab', 'Enter'].flatMap((key, index) =>
      stagedCall({
        id: `key-${index}`,
        tool: 'browser',
        title: 'Presses a key',
        args: { action: 'keyboard_press', key },
        result: { output: '{"page":{"url":"https://timetable.example/","title":"Timetable"}}' },
      }),
    ),
    ...stagedCall({
      id: 'departures',
      tool: 'transit_departures',
      title: 'Looks up departures',
      args: { stop: 'Bern' },
      result: {
        output:
          '{"stop":"Bern","departures":[{"line":"S1","to":"Thun","at":"10:04","platform":"2"}]}',
      },
    }),
    ...stagedCall({
      id: 'question',
      tool: 'ask_user_question',
      title: 'Asks',
      args: { question: 'Shall the hills be green?' },
      result: { answers: ['Yes'] },
    }),
    ...stagedCall({
      id: 'site',
      tool: 'site_build',
      title: 'Builds a site',
      args: { siteId: 'hills' },
      result: { output: '{"siteId":"hills","slug":"hills","status":"ready","details":["1 page"]}' },
    }),
    ...stagedCall({
      id: 'copy',
      tool: 'files_copy',
      title: 'Copies a file',
      args: { path: 'Plan.docx' },
      failed: 'The file is open somewhere else.',
      result: { facts: { m365Refusal: { code: 'locked' } } },
    }),
    tell('step.update', {
      stepId: '{{run}}-purchase',
      toolName: 'checkout',
      status: 'not_run',
      reason: 'Nobody has allowed it.',
    }),
    { does: 'say', words: CLOSING },
  ],
};
