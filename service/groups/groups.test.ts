import { afterEach, expect, it } from 'vitest';
import { signIn, startTestService } from '../testService.ts';

const ends: (() => unknown)[] = [];
afterEach(async () => {
  for (const end of ends.splice(0)) await end();
});

it('lets whoever made a group manage it, and shows its people to nobody else', async () => {
  const running = await startTestService();
  ends.push(running.stop);
  const ada = await signIn(running);
  const bo = await signIn(running, 'bo@example.org');
  const { id } = Object(await ada.json('POST', '/v1/groups', { name: 'Choir' }));
  const members = `/v1/groups/${id}/members`;
  const statusOf = async (answer: Promise<Response>) => (await answer).status;

  expect(await statusOf(bo.send('GET', members)), 'nobody learns of it').toBe(404);
  expect(await ada.json('GET', '/v1/groups/candidates?q=BO')).toMatchObject([
    { id: bo.accountId, email: 'bo@example.org' },
  ]);
  await ada.send('PUT', `${members}/${bo.accountId}`, { role: 'member' });
  const { groups, total } = Object(await bo.json('GET', '/v1/groups'));
  expect(groups).toContainEqual({
    id,
    name: 'Choir',
    members: 2,
    myRole: 'member',
    canManage: false,
  });
  expect(total).toBe(groups.length);
  expect(await bo.json('GET', '/v1/colleagues')).toMatchObject([{ id: ada.accountId }]);
  for (const [method, path] of [
    ['GET', members],
    ['DELETE', `/v1/groups/${id}`],
    ['PUT', `${members}/${bo.accountId}`],
    ['DELETE', `${members}/${ada.accountId}`],
  ] as const) {
    const body = method === 'PUT' ? { role: 'admin' } : undefined;
    expect(await statusOf(bo.send(method, path, body)), `${method} ${path}`).toBe(403);
  }
  const own = `${members}/${ada.accountId}`;
  expect(await statusOf(ada.send('DELETE', own)), 'the last one stays').toBe(409);
  await ada.send('PUT', `${members}/${bo.accountId}`, { role: 'admin' });
  expect(await statusOf(ada.send('DELETE', own))).toBe(200);
  expect(await bo.json('GET', members)).toMatchObject([{ id: bo.accountId, role: 'admin' }]);
});
