import { beforeEach, expect, test, vi } from 'vitest';
import { bridgeEnhance, type ActionOutcome } from './formAction.ts';

const steps: unknown[][] = [];
const bridge = { invoke: vi.fn() };

vi.mock('$app/forms', () => ({
  applyAction: async (result: unknown) => void steps.push(['apply', result]),
}));
vi.mock('$app/navigation', () => ({
  goto: async (...call: unknown[]) => void steps.push(['goto', ...call]),
  invalidate: async (key: string) => void steps.push(['reload', key]),
}));
vi.mock('#lib/bridge/access/getBridge.ts', () => ({ getBridge: () => bridge }));

beforeEach(() => void steps.splice(0));

type OnSubmit = Parameters<typeof bridgeEnhance>[1];

async function submit(outcome: ActionOutcome, onSubmit?: OnSubmit) {
  const action = {
    submit: vi.fn(async () => outcome),
    success: () => '/sites',
    invalidates: 'app:sites',
  } as const;
  const submission = {
    action: new URL('https://dovrane.example/sites?q=a&/create'),
    formData: new FormData(),
    formElement: Object.create(null),
    submitter: null,
    controller: new AbortController(),
    cancel: () => void steps.push(['cancel']),
  };
  await bridgeEnhance(action, onSubmit)?.(submission);
  return action.submit;
}

const location = '/sites?q=a';

test.each<[string, ActionOutcome, unknown[][]]>([
  [
    'stays',
    { ok: true, stay: {} },
    [
      ['reload', 'app:sites'],
      ['apply', { type: 'success', status: 200, data: {}, location }],
    ],
  ],
  ['leads on', { ok: true }, [['goto', '/sites', { invalidate: ['app:sites'] }]]],
  [
    'names a place',
    { ok: true, location: '/sites/1' },
    [['goto', '/sites/1', { invalidate: ['app:sites'] }]],
  ],
  [
    'is refused',
    { ok: false, status: 409, data: { slug: 'taken' } },
    [['apply', { type: 'failure', status: 409, data: { slug: 'taken' }, location }]],
  ],
])('an action that %s ends as the page server would end it', async (_, outcome, ended) => {
  await submit(outcome);
  expect(steps).toEqual([['cancel'], ...ended]);
});

test('a form prepares itself first, and decides what becomes of the result', async () => {
  const run = await submit({ ok: true, stay: { id: 1 } }, () => {
    steps.push(['prepare']);
    return ({ result }) => void steps.push(['result', result.type]);
  });
  expect(run).toHaveBeenCalledWith(expect.any(FormData), bridge, expect.any(URL));
  expect(steps).toEqual([['prepare'], ['cancel'], ['result', 'success']]);
});

test('a form that calls itself off does nothing', async () => {
  const run = await submit({ ok: true }, ({ cancel }) => cancel());
  expect(run).not.toHaveBeenCalled();
  expect(steps).toEqual([['cancel']]);
});
