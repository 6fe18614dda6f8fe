import { expect, it } from 'vitest';
import { readContent } from '../../common/contents.ts';
import { loadSharp } from '../../common/sharp.ts';
import { startTestModel, type Reply } from '../../testModel.ts';
import { signIn, startTestService } from '../../testService.ts';
import { findFile } from '../../threads/threadFiles.ts';
import { startTestPictureServer } from '../testPictureServer.ts';

it('gives agents a picture as a file, and has them change it', async () => {
  const sharp = await loadSharp();
  const create = { width: 512, height: 256, channels: 3, background: '#f80' } as const;
  const png = (await sharp({ create }).png().toBuffer()).toString('base64');
  const pictures = await startTestPictureServer(() => ({ says: { data: [{ b64_json: png }] } }));
  const asked = { prompt: 'A fox!', size: '512x256' };
  const replies: Reply[] = [
    [{ call: 'picture', args: asked }],
    [{ call: 'picture', args: { ...asked, pictures: ['a-fox.png'] } }],
    [{ call: 'picture', args: { prompt: 'A hat', pictures: ['gone.png'] } }],
  ];
  const model = await startTestModel(() => replies.shift() ?? ['Done.']);
  const running = await startTestService({
    model: { address: model.address },
    pictureServer: { address: pictures.address },
  });
  const ada = await signIn(running);
  const { id: threadId } = Object(await ada.json('POST', '/v1/threads', {}));
  const run = Object(await ada.json('POST', '/v1/runs', { threadId, objective: 'Draw a fox' }));
  const status = async () => Object(await ada.json('GET', `/v1/run/${run.id}`)).status;
  await expect.poll(status, { timeout: 20_000 }).toBe('completed');

  const place = { accountId: ada.accountId, threadId: String(threadId) };
  for (const path of ['a-fox.png', 'a-fox-2.png']) {
    const file = findFile(running.service, place, path);
    expect(file && readContent(running.service, file.sha256)?.toString('base64')).toBe(png);
  }
  expect(pictures.requests.map(({ files }) => files.length)).toEqual([0, 1]);
  expect(model.requests.at(-1)?.messages.at(-1)?.content).toContain('no picture “gone.png”');
  await running.stop();
  model.stop();
  pictures.stop();
});
