import { expect, test, vi } from 'vitest';
import { loadTogether } from './loroInPage.ts';
import { seedTable, tableText } from './table.ts';

test('a page that could not load the library can do so later, without being loaded anew', async () => {
  const fetching = vi.spyOn(globalThis, 'fetch').mockRejectedValueOnce(new TypeError('offline'));
  const first = [loadTogether(), loadTogether()];
  for (const attempt of first) await expect(attempt).rejects.toThrow('offline');
  await Promise.all([loadTogether(), loadTogether()]);
  expect(fetching).toHaveBeenCalledTimes(2);
  expect(tableText(seedTable('Here'))).toBe('Here');
});
