import { afterAll, beforeAll, expect, it, vi } from 'vitest';
import { signIn, startTestService } from '../../../../service/testService.ts';
import { testBridge } from '../testBridge.ts';
import { bridgeDrafts } from './bridgeDrafts.ts';
import { createDraftStore } from './draftStore.ts';

let service: Awaited<ReturnType<typeof startTestService>>;
beforeAll(async () => {
  service = await startTestService();
  const { cookie } = await signIn(service);
  vi.stubGlobal('window', { dovrane: testBridge(service.address, cookie) });
});
afterAll(async () => {
  vi.unstubAllGlobals();
  await service.stop();
});

it('carries a draft from one device to another, which goes on writing', async () => {
  const [here, there] = [createDraftStore(bridgeDrafts), createDraftStore(bridgeDrafts)];
  const composer = { key: 'start', attachments: [], options: { permMode: 'askEdits' } };
  expect(await here.readDraft('start')).toBeNull();
  expect(await here.saveDraft({ ...composer, text: 'Hel' })).toBe(true);
  expect(await there.readDraft('start')).toMatchObject({
    text: 'Hel',
    options: { permMode: 'askEdits' },
  });
  expect(await there.saveDraft({ ...composer, text: 'Hello' })).toBe(true);
  expect(await here.saveDraft({ ...composer, text: 'Hello!' })).toBe(true);
  expect(await there.saveDraft({ ...composer, text: '' })).toBe(true);
  expect(await here.readDraft('start')).toMatchObject({ text: 'Hello!' });
  expect(await here.saveDraft({ ...composer, text: '' })).toBe(true);
  expect(await there.readDraft('start')).toBeNull();
});
