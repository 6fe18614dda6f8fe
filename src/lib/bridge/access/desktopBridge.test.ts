import { expect, test, vi } from 'vitest';
import { typedInvoke, type Bridge } from './bridge.ts';
import { createDesktopBridge } from './desktopBridge.ts';

function shellAnswering(answer: unknown) {
  const asked = vi.fn(async (_channel: string, _payload: unknown) => answer);
  const shell: Bridge = {
    invoke: typedInvoke(asked),
    on: () => () => {},
    once: () => {},
    platform: 'linux',
    getPathForFile: () => '/tmp/a',
  };
  return { bridge: createDesktopBridge(shell), asked };
}

test('channels of the service go through the tunnel, others as they are', async () => {
  const { bridge, asked } = shellAnswering({ res: [], status: 200 });
  await bridge.invoke('thread:list', { limit: 2 });
  expect(asked).toHaveBeenLastCalledWith(
    'api:request',
    { method: 'GET', path: '/v1/threads?limit=2' },
    undefined,
  );
  await bridge.invoke('shell:open-url', { url: 'https://example.org' });
  expect(asked).toHaveBeenLastCalledWith(
    'shell:open-url',
    { url: 'https://example.org' },
    undefined,
  );
});

test('a call that is given up is stopped in the shell too', async () => {
  const { bridge, asked } = shellAnswering({ res: [], status: 200 });
  const signal = AbortSignal.abort();
  await bridge.invoke('thread:list', {}, { signal });
  const [[requested, request] = [], [cancelled, named] = []] = asked.mock.calls;
  expect([requested, cancelled]).toEqual(['api:request', 'api:cancel']);
  expect(named).toEqual({ requestId: expect.any(String) });
  expect(request).toMatchObject(Object(named));
});

test('the shell starts runs itself', async () => {
  const start = { threadId: 't1', objective: 'Count the waves.' };
  const started = shellAnswering({ ok: true, data: 'r1' });
  expect(await started.bridge.invoke('agent:start', start)).toBe('r1');
  const refused = shellAnswering({ ok: false, error: { kind: 'forbidden', message: '' } });
  await expect(refused.bridge.invoke('agent:start', start)).rejects.toMatchObject({
    kind: 'forbidden',
    message: 'forbidden',
  });
});
