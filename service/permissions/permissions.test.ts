import * as v from 'valibot';
import { afterAll, beforeAll, beforeEach, expect, test } from 'vitest';
import type { RuleBehavior } from '#lib/bridge/permissions/rules.ts';
import {
  permissionRulePageSchema,
  permissionRuleSchema,
  type RuleScope,
} from '#lib/bridge/wire/permissionRules.ts';
import type { RunningService } from '../startService.ts';
import { signIn, startTestService, type Person } from '../testService.ts';
import { judge, keepRules, programRules } from './permissionRules.ts';

let running: RunningService;
let ada: Person;
let threadId: string;
let projectId: string;
beforeAll(async () => {
  running = await startTestService();
});
afterAll(() => running.stop());

let people = 0;
beforeEach(async () => {
  people += 1;
  ada = await signIn(running, `ada@${people}.example.org`);
  projectId = Object(await ada.json('POST', '/v1/projects', { name: 'Harbour' })).id;
  threadId = Object(await ada.json('POST', '/v1/threads', { projectId })).id;
});

const place = (scope: RuleScope) => ({ thread: threadId, project: projectId })[String(scope)];
const add = (text: string, behavior: RuleBehavior, scope: RuleScope = 'person') =>
  ada.json('POST', '/v1/permission-rules', { text, behavior, scope, placeId: place(scope) });
const added = async (...rule: Parameters<typeof add>) =>
  v.parse(permissionRuleSchema, await add(...rule));
const list = async (query = '') =>
  v.parse(permissionRulePageSchema, await ada.json('GET', `/v1/permission-rules?${query}`));
const texts = async (query?: string) => (await list(query)).items.map(({ text }) => text);
const judged = (command: string, thread = threadId) =>
  judge(running.service, { ...ada, threadId: thread }, 'bash', { command });

test('rules are listed, changed by whoever has seen them last, and removed', async () => {
  const rule = await added('bash(npm test:*)', 'allow');
  await added('write(docs/**)', 'deny', 'project');
  await added('bash(rm:*)', 'ask', 'thread');
  keepRules(running.service, { ...ada, threadId }, 'always', ['web_fetch(domain:example.org)']);
  expect(await list('limit=2&start=1')).toMatchObject({
    total: 4,
    items: [
      { text: 'bash(rm:*)', place: { kind: 'thread', id: threadId } },
      { text: 'write(docs/**)', place: { kind: 'project', name: 'Harbour' }, editable: true },
    ],
  });
  expect(await texts('scope=person')).toEqual(['web_fetch(domain:example.org)', rule.text]);
  expect(await texts(`scope=thread&place=${threadId}`)).toEqual(['bash(rm:*)']);

  const at = `/v1/permission-rules/${rule.id}`;
  const seen = { 'If-Match': `"${rule.etag}"` };
  const change = { text: 'bash(npm:*)', behavior: 'deny' };
  const changed = v.parse(permissionRuleSchema, await ada.json('PATCH', at, change, seen));
  expect(changed).toMatchObject({ ...change, scope: 'person' });
  expect((await ada.send('PATCH', at, change, seen)).status).toBe(412);
  expect((await ada.send('DELETE', at, undefined, seen)).status).toBe(412);
  const latest = { 'If-Match': `"${changed.etag}"` };
  expect((await ada.send('DELETE', at, undefined, latest)).status).toBe(200);
  expect((await ada.send('PATCH', at, change)).status).toBe(404);
});

test.each<[string, RuleBehavior, RuleScope, number, string | undefined]>([
  ['bash(', 'deny', 'person', 422, 'syntax'],
  ['checkout', 'allow', 'person', 422, 'per_call_tool'],
  ['bash(ls)', 'deny', 'person', 409, 'permission_rule_exists'],
])('refuses %s, to %s', async (text, behavior, scope, status, reason) => {
  await add('bash(ls)', 'allow');
  expect(await add(text, behavior, scope)).toMatchObject({ status, reason });
});

test('of somebody else’s conversation there is no rule, and nobody sees those of others', async () => {
  const { id } = await added('bash', 'deny');
  const ben = await signIn(running, 'ben@example.org');
  const rule = { text: 'bash', behavior: 'deny', scope: 'thread', placeId: threadId };
  expect((await ben.send('POST', '/v1/permission-rules', rule)).status).toBe(404);
  expect((await ben.send('DELETE', `/v1/permission-rules/${id}`)).status).toBe(404);
  expect(judge(running.service, { ...ben, threadId }, 'bash', { command: 'ls' })).toBeUndefined();
});

const SCOPES = ['thread', 'project', 'person', 'workspace'] as const;
test.each(SCOPES.flatMap((one) => SCOPES.map((other) => [one, other] as const)))(
  'a rule of a %s that forbids goes before one of a %s that allows',
  async (forbids, allows) => {
    await add('bash(npm:*)', 'allow', allows);
    expect(judged('npm test')).toBe('allow');
    await add('bash(npm test:*)', 'ask', forbids);
    expect(judged('npm test')).toBe('ask');
    await add('bash(npm test)', 'deny', forbids);
    expect(judged('npm test')).toBe('deny');
    expect(judged('npm run build')).toBe('allow');
  },
);

test('a rule holds where it belongs, and goes with its conversation or project', async () => {
  const elsewhere = Object(await ada.json('POST', '/v1/threads', {})).id;
  await add('bash(a)', 'deny', 'thread');
  await add('bash(b)', 'deny', 'project');
  await add('bash(c)', 'deny', 'workspace');
  expect(['a', 'b', 'c'].map((one) => judged(one))).toEqual(['deny', 'deny', 'deny']);
  expect(['a', 'b', 'c'].map((one) => judged(one, elsewhere))).toEqual([
    undefined,
    undefined,
    'deny',
  ]);
  await ada.send('DELETE', `/v1/project/${projectId}`);
  expect(await texts()).toEqual(['bash(c)', 'bash(a)']);
  await ada.send('DELETE', `/v1/thread/${threadId}`);
  expect(await texts()).toEqual(['bash(c)']);
});

test.each<
  [
    rule: [string, RuleBehavior, RuleScope],
    beside: [string, RuleBehavior, RuleScope],
    string | null,
  ]
>([
  [['bash(npm test)', 'allow', 'person'], ['bash(npm:*)', 'deny', 'workspace'], 'blocked'],
  [['bash(npm test)', 'ask', 'person'], ['bash', 'deny', 'person'], 'blocked'],
  [['bash(npm test)', 'allow', 'thread'], ['bash(npm:*)', 'ask', 'project'], 'asked'],
  [['bash(npm test)', 'allow', 'thread'], ['bash(npm:*)', 'allow', 'person'], 'redundant'],
  [['bash(npm:*)', 'allow', 'person'], ['bash(npm test)', 'deny', 'person'], null],
  [['bash(npm test)', 'allow', 'person'], ['bash(npm:*)', 'deny', 'thread'], null],
  [['bash(npm test)', 'deny', 'workspace'], ['bash(npm:*)', 'deny', 'person'], null],
])('%j beside %j is %s', async (rule, beside, kind) => {
  const { id } = await added(...rule);
  const by = await added(...beside);
  const { items } = await list();
  const shadow = kind && { kind, by: { id: by.id, text: by.text, scope: by.scope } };
  expect(items.find((one) => one.id === id)?.shadowed).toEqual(shadow);
});

test('the latest answer of a person counts, and so does a rule that comes while a command runs', async () => {
  const mayStart = programRules(running.service, { ...ada, threadId }, 'bash', 'sh clean.sh');
  const rm = { name: 'rm', args: ['-r', 'src'] };
  const decide = (decision: 'always' | 'never') =>
    keepRules(running.service, { ...ada, threadId }, decision, ['bash(rm:*)']);
  decide('always');
  expect(mayStart(rm)).toBeUndefined();
  decide('never');
  expect(mayStart(rm)).toContain('does not allow rm');
  expect(await list()).toMatchObject({ total: 1, items: [{ behavior: 'deny' }] });
  const { id } = (await list()).items[0] ?? {};
  await ada.send('PATCH', `/v1/permission-rules/${id}`, { text: 'bash(rm:*)', behavior: 'ask' });
  expect(mayStart(rm)).toContain('by itself');
});

test('a person has what they do judged only where the workspace allows it', async () => {
  const own = () => ada.json('GET', '/v1/agent-settings');
  expect(await own()).toMatchObject({ actionJudge: false, actionJudgeAllowed: true });
  await ada.json('PUT', '/v1/agent-settings', { actionJudge: true });
  const shared = '/v1/workspace-agent-settings';
  const { etag } = Object(await ada.json('GET', shared));
  const forbid = (ifMatch: string) =>
    ada.send('PUT', shared, { actionJudgeAllowed: false }, { 'If-Match': `"${ifMatch}"` });
  expect((await forbid(etag)).status).toBe(200);
  expect((await forbid(etag)).status).toBe(412);
  expect(await own()).toMatchObject({
    actionJudge: true,
    actionJudgeAllowed: false,
    commitAttribution: 'dovrane',
    hasActionJudge: false,
  });
});
