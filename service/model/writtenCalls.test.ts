import { expect, it } from 'vitest';
import { splitCalls, type WrittenCall } from './writtenCalls.ts';

const properties = { path: { type: 'string' }, lines: { type: 'array' } };
const schemaOf = (name: string) => (name === 'read' ? { properties } : undefined);

/** What is told of a text that comes in pieces of so many letters. */
function split(written: string, letters: number) {
  const told = { text: '', calls: [] as WrittenCall[] };
  const text = splitCalls(
    {
      text: (words) => (told.text += words),
      call: (call, isWhole) => isWhole && told.calls.push(call),
    },
    schemaOf,
    1_000,
  );
  for (let at = 0; at < written.length; at += letters) text.take(written.slice(at, at + letters));
  text.end();
  return [told.text, ...told.calls.map(({ name, json }) => `${name} ${json}`)];
}

const read = '{"name": "read", "arguments": {"path": "a.md"}}';
const READS = 'read {"path":"a.md"}';

it.each<[string, string, string[]]>([
  ['after words', `So.\n<tool_call>\n${read}\n</tool_call>\n`, ['So.\n', READS]],
  ['in turn', `<tool_call>${read}</tool_call>\n<tool_call>${read}</tool_call>`, ['', READS, READS]],
  [
    'with a result that is made up',
    `<tool_call>${read}</tool_call>\n\nThe file says: bread.`,
    ['', READS],
  ],
  ['without an end', `<tool_call>\n${read}`, ['', READS]],
  ['by halves', '<tool_call>{"name": "read", "arguments": {"path": "a.', ['', 'read {"path": "a.']],
  [
    'of a tool that is not there',
    '<tool_call>{"name": "fly", "arguments": "{}"}</tool_call>',
    ['', 'fly {}'],
  ],
  ['in a fence', `\`\`\`json\n${read}\n\`\`\``, ['', READS]],
  ['in a fence and tags', `\`\`\`\n<tool_call>\n${read}\n</tool_call>\n\`\`\``, ['', READS]],
  [
    'in tags of their own',
    '<tool_call>\n<function=read>\n<parameter=path>\n12\n</parameter>\n<parameter=lines>\n[1, 2]\n</parameter>\n</function>\n</tool_call>',
    ['', 'read {"path":"12","lines":[1,2]}'],
  ],
])('understands calls that are written %s', (_, written, told) => {
  for (const letters of [1, 7, written.length]) expect(split(written, letters)).toEqual(told);
});

it.each([
  'The tag `<tool_call>` begins one, if a < b or <b>.',
  '<tool_call> is a tag.',
  '```json\n{"name": "my-app", "arguments": {}}\n```\nSo.',
  '```json\n{"name": "read", "version": 2}\n```\nSo.',
  '```xml\n<tool_call>{"name": "get_weather", "arguments": {}}</tool_call>\n```\n',
  `\`\`\`py\nprompt = """\n<tool_call>${read}</tool_call>"""\n\`\`\`\n\`\`\`\n`,
])('leaves alone what only looks like a call: %j', (written) => {
  for (const letters of [1, 7, written.length]) expect(split(written, letters)).toEqual([written]);
});

it('ends a call that grows without end, and tells its beginning', () => {
  const written = `<tool_call>{"name": "read", "arguments": {"path": "${'a'.repeat(5_000)}`;
  expect(split(written, 500)[1]).toMatch(/^read \{"path": "a+$/);
});
