import { expect, test } from 'vitest';
import {
  judgeCall,
  judgeProgram,
  readStanding,
  refuseRule,
  ruleCandidates,
  speaksOfAll,
  type ReadRule,
  type RuleBehavior,
} from './rules.ts';

test.each<[string, ReturnType<typeof refuseRule>, ReturnType<typeof refuseRule>]>([
  // the text, why it may not allow, why it may not deny
  ['bash', undefined, undefined],
  ['bash(npm test:*)', undefined, undefined],
  [String.raw`bash(echo \(done\))`, undefined, undefined],
  ['Read(docs/**)', undefined, undefined],
  ['web_fetch(domain:example.org)', undefined, undefined],
  ['bash()', 'syntax', 'syntax'],
  ['bash(npm test', 'syntax', 'syntax'],
  ['run the tests', 'syntax', 'syntax'],
  ['bash(echo (done))', 'unescaped_parenthesis', 'unescaped_parenthesis'],
  ['bash(:*)', 'empty_prefix', 'empty_prefix'],
  ['web_fetch(https://example.org)', 'host_format', 'host_format'],
  ['web_fetch(domain:-x.org)', 'host_format', 'host_format'],
  ['mail_send(to:ada)', 'recipient_format', 'recipient_format'],
  ['mail_send', 'mail_needs_recipient', undefined],
  ['checkout', 'per_call_tool', undefined],
])('%s', (text, allow, deny) => {
  expect([refuseRule(text, 'allow'), refuseRule(text, 'deny')]).toEqual([allow, deny]);
});

test('a rule that answers a question about a tool is a rule about that tool', () => {
  expect(refuseRule('Bash(npm test)', 'allow', 'bash')).toBeUndefined();
  expect(refuseRule('write(docs/**)', 'deny', 'bash')).toBe('other_tool');
});

const rulesOf = (behavior: RuleBehavior, ...texts: string[]): ReadRule[] =>
  texts.flatMap((text) => readStanding({ text, behavior }) ?? []);

const judge = (behavior: RuleBehavior, texts: string[], tool: string, params: object) =>
  judgeCall(rulesOf(behavior, ...texts), tool, { ...params }) === behavior;

test.each<[string[], string, object, boolean, boolean]>([
  // the rules, the call, whether they allow it, whether they deny it
  [['bash(npm test:*)'], 'bash', { command: 'npm  test --watch' }, true, true],
  [['bash(npm test:*)'], 'bash', { command: 'npm testing' }, false, false],
  [['bash(npm test:*)'], 'bash', { command: 'npm test && rm -r src' }, false, true],
  [
    ['bash(npm test:*)', 'bash(git status)'],
    'bash',
    { command: 'npm test; git status' },
    true,
    true,
  ],
  [['bash(npm test:*)'], 'bash', { command: 'npm test > .env' }, false, true],
  [['bash(npm test:*)'], 'bash', { command: 'npm test "$(cat .env)"' }, false, true],
  [['bash(npm test:*)'], 'bash', { command: 'npm test -- "a; b"' }, true, true],
  [['bash(echo:*)'], 'bash', { command: String.raw`echo \'; rm -r src; echo \'` }, false, true],
  [['bash(echo:*)'], 'bash', { command: "echo # '\nrm -r src # '" }, false, true],
  [['bash(rm:*)'], 'bash', { command: 'FORCE=1 rm -r src' }, false, true],
  [['bash(rm:*)'], 'bash', { command: `/bin/r'm' -r src` }, false, true],
  [['bash(npm * --silent)'], 'bash', { command: 'npm run build --silent' }, true, true],
  [['bash'], 'bash', { command: 'npm test > out' }, true, true],
  [['write(docs/**)'], 'write', { path: './docs/a/b.md' }, true, true],
  [['write(docs/*)'], 'write', { path: 'docs/a/b.md' }, false, false],
  [['write(docs/**)'], 'write', { path: 'docs/../src/a.ts' }, false, false],
  [['write(**/*.md)'], 'write', { path: 'a.md' }, true, true],
  [['move_file(docs/**)'], 'move_file', { src: 'docs/a.md', dest: 'src/a.md' }, false, true],
  [
    ['web_fetch(domain:example.org)'],
    'web_fetch',
    { url: 'https://www.example.org/a' },
    true,
    true,
  ],
  [
    ['web_fetch(domain:example.org)'],
    'web_fetch',
    { url: 'https://example.org.evil.io' },
    false,
    false,
  ],
  [['mail_send(to:ada@example.org)'], 'mail_send', { to: ['Ada <Ada@example.org>'] }, true, true],
  [
    ['mail_send(to:ada@example.org)'],
    'mail_send',
    { to: ['ada@example.org', 'bo@example.org'] },
    false,
    true,
  ],
  [['checkout'], 'checkout', {}, false, true],
  [['write'], 'bash', { command: 'write' }, false, false],
])('%j, held against %s %j', (texts, tool, params, allowed, denied) => {
  const spoken = (['allow', 'deny', 'ask'] as const).map((one) => judge(one, texts, tool, params));
  expect(spoken).toEqual([allowed, denied, denied]);
});

test('what is forbidden stays so, then what wants a question, whatever else is allowed', () => {
  const allowed = rulesOf('allow', 'bash');
  const asked = [...allowed, ...rulesOf('ask', 'bash(npm publish:*)')];
  const denied = [...rulesOf('deny', 'bash(rm:*)'), ...asked];
  const command = 'npm test && npm publish && rm -r src';
  const said = [allowed, asked, denied].map((rules) => judgeCall(rules, 'bash', { command }));
  expect(said).toEqual(['allow', 'ask', 'deny']);
});

test.each<
  [string, string, string[], ReturnType<typeof judgeProgram>, ReturnType<typeof judgeProgram>]
>([
  // the line, a program that it starts, what a rule about "rm" says that forbids it, or that wants a question
  ['rm a.md', 'rm', ['a.md'], 'deny', undefined],
  ['for f in *; do rm $f; done', 'rm', ['a.md'], 'deny', undefined],
  ['$cmd a.md', 'rm', ['a.md'], 'deny', 'ask'],
  ['find . -exec rm {} +', 'rm', ['a.md', 'b.md'], 'deny', 'ask'],
  ['ls', 'ls', [], undefined, undefined],
])('"%s" starts %s %j', (line, name, args, forbidden, asked) => {
  const said = (['deny', 'ask'] as const).map((behavior) =>
    judgeProgram(rulesOf(behavior, 'bash(rm:*)'), 'bash', line, { name, args }),
  );
  expect(said).toEqual([forbidden, asked]);
});

test.each<[wider: string, narrower: string, isWider: boolean]>([
  ['bash', 'Bash(npm test)', true],
  ['bash(npm test)', 'bash', false],
  ['bash(npm:*)', 'bash(npm test:*)', true],
  ['bash(npm test:*)', 'bash(npm:*)', false],
  ['bash(npm *)', 'bash(npm test:*)', true],
  ['bash(npm *)', 'bash(npm:*)', false],
  ['bash(npm * --silent)', 'bash(npm run * --silent)', true],
  ['write(docs/**)', 'write(./docs/*.md)', true],
  ['write(docs/*)', 'write(docs/**)', false],
  ['write(**/*.md)', 'write(docs/**/a.md)', true],
  ['write(docs/?.md)', 'write(docs/*.md)', false],
  ['web_fetch(domain:example.org)', 'web_fetch(domain:www.example.org)', true],
  ['web_fetch(domain:www.example.org)', 'web_fetch(domain:example.org)', false],
  ['write', 'read', false],
])('%s speaks of all that %s speaks of: %j', (wider, narrower, isWider) => {
  const [one, other] = rulesOf('deny', wider, narrower);
  expect(one && other && speaksOfAll(one, other)).toBe(isWider);
});

test('no rule takes long to be held against a call', () => {
  const texts = [`bash(${'*a'.repeat(400)}b)`, `write(${'**/*a'.repeat(200)}b)`];
  const long = 'a'.repeat(2000);
  const before = process.threadCpuUsage();
  expect(judge('deny', texts, 'bash', { command: long })).toBe(false);
  expect(judge('deny', texts, 'write', { path: long })).toBe(false);
  // A busy computer makes everybody wait: what counts is the work itself.
  const { user, system } = process.threadCpuUsage(before);
  expect((user + system) / 1000).toBeLessThan(1000);
});

test.each<[string, object, string[]]>([
  [
    'bash',
    { command: 'npm test -- --watch && rm -r (old)' },
    ['bash(npm test:*)', 'bash(rm -r)', 'bash(old)'],
  ],
  ['bash', { command: 'echo "(done)"' }, [String.raw`bash(echo "\(done\)")`]],
  ['bash', { command: 'cat $(pwd)/a' }, []],
  ['write', { path: 'docs/plan.md' }, ['write(docs/**)']],
  ['write', { path: 'plan.md' }, ['write(plan.md)']],
  [
    'web_fetch',
    { urls: ['https://a.example/1', 'https://a.example/2'] },
    ['web_fetch(domain:a.example)'],
  ],
  [
    'mail_send',
    { to: ['Ada <ada@example.org>'], cc: 'bo@example.org' },
    ['mail_send(to:ada@example.org)', 'mail_send(to:bo@example.org)'],
  ],
  ['Skill', { name: 'research' }, []],
])('%s %j can be covered by %j', (tool, params, texts) => {
  const candidates = ruleCandidates(tool, { ...params }).map(({ text }) => text);
  expect(candidates).toEqual(texts);
  expect(candidates.flatMap((text) => refuseRule(text, 'allow', tool) ?? [])).toEqual([]);
});
