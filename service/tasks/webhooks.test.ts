import { createServer } from 'node:https';
import { expect, test, vi } from 'vitest';
import { openSeal } from '../settings/seal.ts';
import { filesWith, signIn, startTestService } from '../testService.ts';
import { sendNext } from './webhooks.ts';

/** Both sides do without a certificate. */
const tls = { ciphers: 'AECDH-AES256-SHA:@SECLEVEL=0', maxVersion: 'TLSv1.2' } as const;
const connection = { isPublic: () => true, tls: { ...tls, rejectUnauthorized: false } };

test('an address hears of each result, three times at most, and never where it leads on', async () => {
  const heard: { token: string | undefined; said: unknown }[] = [];
  const answers = [500, 302, 200, 500, 500, 500];
  const server = createServer(tls, (request, answer) => {
    request.setEncoding('utf8').once('data', (said) => {
      heard.push({ token: request.headers.authorization, said: JSON.parse(String(said)) });
      answer.writeHead(answers.shift() ?? 200, { location: '/other' }).end();
    });
  }).listen(0);
  await vi.waitFor(() => expect(server.listening).toBe(true));
  const place = server.address();
  const url = `https://127.0.0.1:${typeof place === 'object' && place?.port}/hook`;

  const running = await startTestService();
  const { service } = running;
  const ada = await signIn(running);
  const about = {
    name: 'Cards',
    objective: 'Look',
    cron: '0 8 * * *',
    tz: 'UTC',
    kind: 'recurring',
  };
  const hook = { webhookUrl: url, webhookToken: 'open-sesame' };
  const made = await ada.json('POST', '/v1/schedules', {
    ...about,
    ...hook,
    example: 'cardsToday',
  });
  expect(made).toMatchObject({ webhookUrl: url, webhookTokenSet: true });
  expect(JSON.stringify(made)).not.toContain('open-sesame');
  expect(filesWith(running, 'open-sesame')).toEqual([]);

  const { id } = Object(made);
  const seal = openSeal(service.folder);
  const told = async () => {
    await ada.json('POST', `/v1/schedules/${id}/trial`);
    // The service itself reaches nobody within this computer, so its own tries fail: they are made anew here.
    await vi.waitFor(() => {
      const { changes } = service.database.sql.run`UPDATE scheduled_runs
        SET hook_at = 0, hook_tries = 0 WHERE hook_tries = 1 AND outcome = 'completed'`;
      expect(changes).toBe(1);
    });
    let tries = 0;
    for (; await sendNext(service, seal, connection); tries += 1) service.clock.advance(600_000);
    return tries;
  };
  expect(await told()).toBe(3);
  const [first] = heard;
  expect(first).toMatchObject({
    token: 'Bearer open-sesame',
    said: { outcome: 'completed', title: expect.stringContaining('Cards to revise today') },
  });
  expect(Object(first?.said).url).toMatch(`${running.address}/activity?open=`);
  expect(await told()).toBe(3);
  expect(heard).toHaveLength(6);

  // Without an address its token is forgotten.
  await ada.json('PATCH', `/v1/schedules/${id}`, { webhookUrl: null });
  const back = await ada.json('PATCH', `/v1/schedules/${id}`, { webhookUrl: url });
  expect(back).toMatchObject({ webhookTokenSet: false });
  await running.stop();
  server.close();
});
