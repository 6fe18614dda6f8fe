import { expect, it } from 'vitest';
import { abortableImageBridge } from './abortableImageBridge.ts';
import { typedInvoke, type Bridge } from './bridge.ts';

it('asks the service to stop an image once when its caller gives up, and leaves other calls alone', async () => {
  const calls: unknown[] = [];
  const finish = Promise.withResolvers<string>();
  const bridge: Bridge = {
    invoke: typedInvoke(async (channel, payload) => {
      calls.push([channel, payload]);
      if (channel === 'image:cancel') throw new Error('It was finished already.');
      return finish.promise;
    }),
    on: () => () => {},
    once: () => {},
    platform: 'web',
    getPathForFile: () => '',
  };
  const { invoke } = abortableImageBridge(bridge, () => 'q1');
  const caller = new AbortController();
  const { signal } = caller;
  const asked = { prompt: 'a fox', size: '256x256' };
  const image = invoke('image:generateLayer', asked, { signal });
  void invoke('image:storeLayer', { dataUrl: 'data:' }, { signal });
  caller.abort();
  finish.resolve('a picture');

  expect(await image).toBe('a picture');
  await invoke('image:editLayer', { ...asked, images: [] }, { signal });
  expect(calls).toEqual([
    ['image:generateLayer', { ...asked, requestId: 'q1' }],
    ['image:storeLayer', { dataUrl: 'data:' }],
    ['image:cancel', { requestId: 'q1' }],
    ['image:editLayer', { ...asked, images: [], requestId: 'q1' }],
    ['image:cancel', { requestId: 'q1' }],
  ]);
});
