import { begin, expectEachOnce, say } from './conversation.ts';
import { expect, test } from './journey.ts';
import { noteRequests } from './requests.ts';

test('a question is answered without reading the lists of a page anew', async ({
  signedIn: page,
}) => {
  test.setTimeout(90_000);
  await begin(page, 'How do tides come about?');
  await expectEachOnce(page);
  const before = noteRequests(page);
  await before.untilQuiet();

  const { asked, untilQuiet } = noteRequests(page);
  await say(page, 'And why are there two a day?');
  await expect(page.locator('.dv-msg-moi')).toHaveCount(2);
  await expectEachOnce(page);
  await untilQuiet();
  const paths = asked.map((request) => new URL(request.url()).pathname);
  expect(paths).toContain('/v1/runs');
  expect(paths).not.toContain('/v1/threads');
  expect(paths).not.toContain('/v1/projects');
  // A page on a quiet machine asks 13 times.
  expect(paths.length, paths.join('\n')).toBeLessThanOrEqual(20);
});
