import { expect, test, vi } from 'vitest';
import { shareInflightGets } from './shareInflightGets.ts';

test('one load asks for an address once, and everybody can read the answer', async () => {
  let count = 0;
  const request = vi.fn(async () => new Response(`answer ${++count}`));
  const fetch = shareInflightGets(request);
  const address = 'https://a.example/x';

  const answers = await Promise.all([fetch(address), fetch(new URL(address)), fetch(address)]);
  expect(await Promise.all(answers.map((answer) => answer.text()))).toEqual(
    Array(3).fill('answer 1'),
  );
  expect(await (await fetch(new Request(address))).text()).toBe('answer 1');

  expect(await (await fetch(address, { method: 'post' })).text()).toBe('answer 2');
  expect(await (await fetch(`${address}?y`)).text()).toBe('answer 3');
  expect(await (await shareInflightGets(request)(address)).text()).toBe('answer 4');
});

test('a request that failed is not tried again by the same load', async () => {
  const request = vi.fn().mockRejectedValueOnce(new Error('offline'));
  const fetch = shareInflightGets(request);
  await expect(fetch('/x')).rejects.toThrow('offline');
  await expect(fetch('/x')).rejects.toThrow('offline');
  expect(request).toHaveBeenCalledTimes(1);
});
