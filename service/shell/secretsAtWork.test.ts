/*
 * Sends one command that prints secrets in several forms through a whole service with a test
 * model, and then looks for the values in what the model was sent, in the conversation and in the
 * files of the service. The secrets must be stored before the run starts, and the checks wait
 * until it is completed.
 */
import { expect, it, vi } from 'vitest';
import { startTestModel } from '../testModel.ts';
import { filesWith, signIn, startTestService } from '../testService.ts';
import { listFiles } from '../threads/threadFiles.ts';

const VALUE = 'correct-horse-battery-staple';

it('gives a command the secret that it names, and nobody finds the value anywhere', async () => {
  const command = `echo "1 $KEY"
    printf "ada:$KEY" | base64
    host=tides.example; echo "https://ada:$KEY@$host"
    echo "key: $KEY" > keys.txt; echo $KEY | wc -c > length.txt; touch "$KEY.txt"
    echo "$SERVER."`;
  const model = await startTestModel((_, asked) =>
    asked === 0 ? [{ call: 'bash', args: { command } }] : ['Done.'],
  );
  const running = await startTestService({ model: { address: model.address } });
  const ada = await signIn(running);
  const create = { 'If-None-Match': '*' };
  await ada.json('PUT', '/v1/secrets/KEY', { value: VALUE }, create);
  const gitHost = { hostname: 'git.example.org' };
  // This value contains the other one, but a secret with a `gitHost` is not given to a command by
  // name. So `$SERVER.` prints just the dot that is expected below.
  await ada.json('PUT', '/v1/secrets/SERVER', { value: `git-${VALUE}`, gitHost }, create);

  const threadId: string = Object(await ada.json('POST', '/v1/threads', {})).id;
  const asked = { threadId, objective: 'Print it', locale: 'en' };
  const { id } = Object(await ada.json('POST', '/v1/runs', asked));
  await vi.waitFor(async () =>
    expect(await ada.json('GET', `/v1/run/${id}`)).toMatchObject({ status: 'completed' }),
  );

  const read = model.requests.at(-1)?.messages.at(-1)?.content;
  expect(read).toContain('1 [key redacted]\n');
  expect(read).toMatch(/^.*\[base64 redacted\]/m);
  expect(read).toContain('https://ada:[url credentials redacted]@tides.example\n.\n');
  expect(read).toContain('keys.txt was not stored: the value of KEY stands in it.');
  const paths = listFiles(running.service, { accountId: ada.accountId, threadId });
  // `keys.txt` is refused for its content and the touched file for its name. `length.txt` may
  // stay, as it holds nothing but the count 29: 28 letters and the line break.
  expect(paths.map(({ path }) => path)).toEqual(['length.txt']);

  expect(JSON.stringify(model.requests)).not.toContain(VALUE);
  // Base64 turns 3 bytes into 4 letters. The first 8 letters hold `ada:co` and the last 4 the
  // padded end, so what remains comes from the value alone.
  const encoded = Buffer.from(`ada:${VALUE}`).toString('base64').slice(8, -4);
  for (const word of [VALUE, encoded]) expect(filesWith(running, word)).toEqual([]);
  expect(await ada.json('GET', '/v1/secrets/KEY')).toMatchObject({
    lastUsedAt: expect.any(String),
  });
  await running.stop();
  model.stop();
});
