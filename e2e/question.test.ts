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

test('whoever listens hears each answer once, with its first sentence', async ({
  signedIn: page,
}) => {
  const heard: string[] = [];
  await page.exposeFunction('hear', (text: string) => heard.push(text));
  await page.addInitScript(() => {
    Object.assign(document, { ariaNotify: Reflect.get(window, 'hear') });
  });
  await begin(page, 'Hello');
  await expect.poll(() => heard).toEqual(['The answer is here: Hello!']);
  await say(page, 'Thanks');
  await expect.poll(() => heard.slice(1)).toEqual(['The answer is here: You’re welcome.']);
  await page.reload();
  await expect(page.getByText('You’re welcome')).toBeVisible();
  expect(heard).toHaveLength(2);
});
