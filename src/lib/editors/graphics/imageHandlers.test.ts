import { expect, it, test, vi } from 'vitest';
import { typedInvoke } from '#lib/bridge/access/bridge.ts';
import { createTokenStore } from '#lib/bridge/api/tokenStore.ts';
import { WebApiClient } from '#lib/bridge/api/webApiClient.ts';
import { imageHandlers } from './imageHandlers.ts';

/** A page whose service answers so, one after the other. */
function pageWith(...answers: Response[]) {
  const tokens = createTokenStore();
  const ask = vi.fn(async () => answers.shift() ?? Response.error());
  const client = new WebApiClient(() => 'http://localhost', tokens, ask);
  const invoke = typedInvoke(() => Promise.reject(new Error('No call')));
  return { ask, tools: { client, tokens, invoke } };
}

const asked = { prompt: 'A fox', size: '256x256' };
const make = imageHandlers['image:generateLayer'];

it('hands over the picture that was made', async () => {
  const made = { image: { sha256: 'a'.repeat(64), sizeBytes: 3 } };
  const picture = new Response('png', { headers: { 'Content-Type': 'image/png' } });
  const { ask, tools } = pageWith(Response.json(made), picture);
  const dataUrl = `data:image/png;base64,${btoa('png')}`;
  expect(await make.answer(asked, tools)).toEqual({ ok: true, dataUrl });
  expect(ask).toHaveBeenLastCalledWith(
    `http://localhost/v1/library-artifacts/media/${made.image.sha256}`,
    expect.anything(),
  );
});

test.each([
  [413, 'sources_too_large_for_engine', 'too_large'],
  [507, 'storage_quota_exceeded', 'storage_full'],
  [403, 'not_yours', 'refused'],
  [402, undefined, 'quota'],
  [503, 'picture_server_away', 'failure'],
])(
  'a refusal with %s and %s is one of the kind “%s”, and nothing is asked again',
  async (status, reason, kind) => {
    const { ask, tools } = pageWith(Response.json({ status, reason, detail: 'No' }, { status }));
    expect(await make.answer(asked, tools)).toMatchObject({ ok: false, error: 'No', reason: kind });
    expect(ask).toHaveBeenCalledOnce();
  },
);

test.each([
  ['data:image/gif;base64,AAAA', 'image:storeLayer takes a picture, not image/gif'],
  ['current/a.png', 'image:storeLayer takes a base64 data URL'],
])('%s is not stored', async (dataUrl, error) => {
  const { ask, tools } = pageWith();
  const stored = await imageHandlers['image:storeLayer'].answer({ dataUrl }, tools);
  expect(stored).toEqual({ ok: false, error });
  expect(ask).not.toHaveBeenCalled();
});
