import { afterEach, describe, expect, it, test } from 'vitest';
import { loadSharp } from '../../common/sharp.ts';
import { startTestModel } from '../../testModel.ts';
import { signIn, startTestService, upload } from '../../testService.ts';
import { readPictureServerOptions } from '../pictureServerOptions.ts';
import { startTestPictureServer } from '../testPictureServer.ts';

const ends: (() => unknown)[] = [];
afterEach(async () => {
  for (const end of ends.splice(0)) await end();
});

const sharp = await loadSharp();
const plain = (width: number, height: number, background = '#f80') =>
  sharp({ create: { width, height, channels: 3, background } })
    .png()
    .toBuffer();

type Options = Parameters<typeof startTestService>[0];
async function begin(options?: Options) {
  const running = await startTestService(options);
  ends.unshift(running.stop);
  const ada = await signIn(running);
  const generate = (prompt: string, size = '512x256', signal?: AbortSignal) =>
    fetch(`${running.address}/v1/canvas-images/generations`, {
      method: 'POST',
      headers: { cookie: ada.cookie, 'content-type': 'application/json' },
      body: JSON.stringify({ prompt, size }),
      signal: signal ?? null,
    });
  const edit = (prompt: string, ...images: object[]) =>
    ada.send('POST', '/v1/canvas-images/edits', { prompt, size: '512x256', images });
  const pictureOf = async (answer: Response) => {
    const { image } = Object(await answer.json());
    const sent = await ada.send('GET', `/v1/library-artifacts/media/${image?.sha256}`);
    return { sha256: String(image?.sha256), bytes: Buffer.from(await sent.arrayBuffer()) };
  };
  return { running, ada, generate, edit, pictureOf };
}

const sizeOf = async (bytes: Buffer) => {
  const { width, height } = await sharp(bytes).metadata();
  return [width, height];
};

describe('a picture server', () => {
  async function beginWith(answer: Parameters<typeof startTestPictureServer>[0]) {
    const server = await startTestPictureServer(answer);
    const begun = await begin({
      pictureServer: { address: server.address, model: 'small', key: 'sk-1' },
    });
    ends.push(server.stop);
    return { server, ...begun };
  }

  it('makes pictures, and changes them twice', async () => {
    const png = await plain(512, 256);
    const { server, ada, generate, edit, pictureOf } = await beginWith(({ path }) =>
      path?.startsWith('/v1/images/')
        ? {
            says: {
              data: [
                path.endsWith('edits') ? { url: '/a.png' } : { b64_json: png.toString('base64') },
              ],
            },
          }
        : { bytes: png },
    );
    const made = await pictureOf(await generate(' A fox '));
    expect(made.bytes.equals(png)).toBe(true);
    const { sha256 } = await pictureOf(await edit('With a hat', { sha256: made.sha256 }));
    expect((await edit('And a tie', { sha256 }, { sha256 })).status).toBe(200);
    const [first, second, , third] = server.requests;
    expect(first).toMatchObject({
      path: '/v1/images/generations',
      key: 'Bearer sk-1',
      asked: { prompt: 'A fox', size: '512x256', n: 1, model: 'small' },
    });
    expect(first?.asked).not.toHaveProperty('response_format');
    expect(second).toMatchObject({ path: '/v1/images/edits', files: ['image[]: picture-1.png'] });
    expect(third?.files).toHaveLength(2);
    expect(await ada.json('GET', '/v1/canvas-images')).toEqual({ engine: 'model' });
  });

  it('that knows three sizes is asked for the nearest, and its picture is cut', async () => {
    const png = await plain(1536, 1024);
    const { server, generate, pictureOf } = await beginWith(({ asked }) =>
      asked['size'] === '1536x1024'
        ? { says: { data: [{ b64_json: png.toString('base64') }] } }
        : { status: 400, says: { error: { message: 'Invalid size' } } },
    );
    expect(await sizeOf((await pictureOf(await generate('A fox'))).bytes)).toEqual([512, 256]);
    await generate('A wolf');
    expect(server.requests.map(({ asked }) => asked['size'])).toEqual([
      '512x256',
      '1536x1024',
      '1536x1024',
    ]);
  });

  it.each([
    ['a key', 401, { error: 'Wrong key sk-1' }, 502, 'picture_key_refused'],
    ['these words', 400, { error: { message: 'Against our rules' } }, 422, 'picture_refused'],
    ['large pictures', 413, {}, 413, 'sources_too_large_for_engine'],
    [
      'a picture inside our network',
      200,
      { data: [{ url: 'https://127.0.0.1:1/a' }] },
      502,
      'picture_server_fails',
    ],
    ['to answer', 200, { hello: 1 }, 502, 'picture_server_fails'],
  ])('that refuses %s is told of in words', async (_, status, says, told, reason) => {
    const { generate } = await beginWith(() => ({ status, says }));
    const answer = await generate('A fox');
    const problem = await answer.json();
    expect([answer.status, problem.reason]).toEqual([told, reason]);
    expect(problem.detail).not.toContain('sk-1');
  });

  it('that asks for a wait gets it, and is left when nobody waits any more', async () => {
    const replies = [{ status: 429, headers: { 'retry-after': '7' }, says: {} }, null];
    const { server, generate } = await beginWith(() => replies.shift() ?? null);
    const busy = await generate('A fox');
    expect([busy.status, busy.headers.get('retry-after')]).toEqual([429, '7']);
    const leaving = new AbortController();
    const left = generate('A fox', '512x256', leaving.signal).catch(() => 'left');
    await expect.poll(() => server.requests.length).toBe(2);
    leaving.abort();
    await server.givenUp;
    expect(await left).toBe('left');
  });
});

describe('without one', () => {
  it('refuses what it cannot draw or change, and changes what it can', async () => {
    const { ada, generate, edit, pictureOf } = await begin();
    const refused = await generate('Synergies for stakeholders');
    expect([refused.status, (await refused.json()).detail]).toEqual([
      422,
      expect.stringContaining('--images'),
    ]);
    const fox = await pictureOf(await generate('A fox'));
    expect(await sizeOf(fox.bytes)).toEqual([512, 256]);
    expect((await edit('Make the sky darker', { sha256: fox.sha256 })).status).toBe(422);
    const grey = await pictureOf(
      await edit('En noir et blanc, s’il vous plaît', { sha256: fox.sha256 }),
    );
    const { channels } = await sharp(grey.bytes).toColourspace('srgb').stats();
    const [red, green, blue] = channels.map(({ mean }) => Math.round(mean));
    expect([green, blue]).toEqual([red, red]);
    expect(await ada.json('GET', '/v1/canvas-images')).toEqual({ engine: 'examples' });
  });

  it('lets nobody see or change the pictures of others', async () => {
    const { running, generate, pictureOf } = await begin();
    const { sha256 } = await pictureOf(await generate('A fox'));
    const bob = await signIn(running, 'bob@example.org');
    expect((await bob.send('GET', `/v1/library-artifacts/media/${sha256}`)).status).toBe(404);
    const asked = { prompt: 'Grey', size: '512x256', images: [{ sha256 }] };
    expect((await bob.send('POST', '/v1/canvas-images/edits', asked)).status).toBe(403);
    const text = await upload(bob, 'No picture');
    const unreadable = { ...asked, images: [{ sha256: text }] };
    expect((await bob.send('POST', '/v1/canvas-images/edits', unreadable)).status).toBe(422);
  });

  it.each([
    [
      'draws',
      '```svg\n<svg viewBox="0 0 4 2"><rect width="2" height="2" fill="red"/></svg>\n```',
      200,
    ],
    ['only talks', 'I cannot draw.', 502],
    ['draws nothing', '<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 4 2"></svg>', 502],
  ])('a language model that %s is asked', async (_, said, status) => {
    const model = await startTestModel(() => [said]);
    const { generate } = await begin({ model: { address: model.address } });
    ends.push(model.stop);
    expect((await generate('A red square')).status).toBe(status);
  });
});

test.each([
  [{ images: 'http://localhost:8000' }, 'http://localhost:8000/v1'],
  [{ images: 'http://localhost:8000/v1/images/generations' }, 'http://localhost:8000/v1'],
])('the address of a picture server may be written as %o', (given, address) => {
  expect(readPictureServerOptions(given)).toMatchObject({ address });
});
