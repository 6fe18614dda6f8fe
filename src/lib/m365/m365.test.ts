/*
 * Runs the area's channels and its attachment handler over a real WebApiClient whose get and post
 * are mocked. The first test checks how raw answers turn into listing answers; the second checks
 * that a fetched file survives a failed recording and is handed back instead of fetched again.
 */
import { expect, test, vi } from 'vitest';
import type { ApiFailure } from '#lib/bridge/api/apiResult.ts';
import { createTokenStore } from '#lib/bridge/api/tokenStore.ts';
import { WebApiClient } from '#lib/bridge/api/webApiClient.ts';
import { typedInvoke } from '#lib/bridge/access/bridge.ts';
import { joinChannels } from '#lib/bridge/channels/areaChannels.ts';
import { invokeRoute } from '#lib/bridge/channels/invokeRoute.ts';
import { m365 } from './area.ts';
import { m365Handlers } from './handlers.ts';

/**
 * Without a retryAfterSeconds the key is left out altogether, so the listing is expected to say
 * null.
 */
const failure = (kind: ApiFailure['kind'], reason?: string, retryAfterSeconds?: number) => ({
  err: { kind, message: '', details: { reason }, ...(retryAfterSeconds && { retryAfterSeconds }) },
});
const success = (res: unknown) => ({ res, status: 200 });
const refused = (reason: string, retryAfterSeconds: number | null = null) => ({
  ok: false,
  reason,
  retryAfterSeconds,
});

// A "gone" failure becomes cursor_gone without any reason given. Reasons nobody knows and bodies
// of the wrong shape both end as unavailable. In the last case the answer lacks next, more, eTag
// and shared, and they are filled in with null or false.
test.each([
  [failure('gone'), refused('cursor_gone')],
  [failure('rate_limited', 'throttled', 30), refused('throttled', 30)],
  [failure('not_found', 'not_found'), refused('not_found')],
  [failure('server', 'something new'), refused('unavailable')],
  [success({ items: 'none' }), refused('unavailable')],
  [
    success({ driveId: 'd', items: [{ driveId: 'd', itemId: 'i', name: 'A', kind: 'file' }] }),
    { ok: true, data: { next: null, more: false, items: [{ eTag: null, shared: false }] } },
  ],
])('a listing answered with %o', async (answer, read) => {
  const client = new WebApiClient(() => '', createTokenStore());
  vi.spyOn(client, 'get').mockResolvedValue(answer);
  joinChannels([m365.channels]);
  const listed = await invokeRoute(client, { zone: () => null }, 'm365:files', {});
  expect(listed).toMatchObject(read);
});

test('a file that found no place in its conversation is not fetched twice', async () => {
  const held = { name: 'Tides.docx', mimeType: 'text/plain', size: 3, sha256: 'a'.repeat(64) };
  const fetched = vi.fn(async () => ({ attachment: held }));
  const tokens = createTokenStore();
  const client = new WebApiClient(() => '', tokens);
  // Only one answer is queued: the recording fails after the fetch has succeeded, so the handler
  // gives the file back as held, with a null reason.
  const record = vi.spyOn(client, 'post').mockResolvedValueOnce(failure('network'));
  const tools = { client, tokens, invoke: typedInvoke(fetched) };
  const { answer } = m365Handlers['attachment:fromMicrosoft'];

  const first = await answer({ threadId: 't', driveId: 'd', itemId: 'i' }, tools);
  expect(first).toMatchObject({ ok: false, reason: null, choices: [], held });
  record.mockResolvedValueOnce(success({}));
  // With held in place of the ids the handler skips the fetch and only records the file again.
  const second = await answer({ threadId: 't', held }, tools);
  expect(second).toMatchObject({
    ok: true,
    attachment: { relPath: 'uploads/aaaaaaaa/Tides.docx' },
  });
  // One fetch over both attempts is the point of the test.
  expect(fetched).toHaveBeenCalledOnce();
});
