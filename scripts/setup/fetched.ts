import { afterAll, expect } from 'vitest';
import { commands } from 'vitest/browser';

// Which changes can reach a component? `npm test -- --changed` goes by the modules that its test fetched.

performance.setResourceTimingBufferSize(10_000);

afterAll(async () => {
  const fetched = performance
    .getEntriesByType('resource')
    .map(({ name }) => new URL(name).pathname);
  const test = encodeURIComponent(expect.getState().testPath ?? '');
  await commands.writeFile(`.cache/used/${test}`, fetched.join('\n'));
});
