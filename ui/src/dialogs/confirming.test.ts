import { expect, test, vi } from 'vitest';
import { Confirming } from './confirming.svelte.ts';

test('a confirmed act runs once; when it fails, the question stays and can be answered again', async () => {
  let fail: (reason: Error) => void = () => {};
  const act = vi.fn<(name: string) => Promise<void>>(
    () => new Promise((_, reject) => (fail = reject)),
  );
  const asking = new Confirming(act);

  await asking.confirm();
  expect(act).not.toHaveBeenCalled();

  asking.ask('notes');
  const running = asking.confirm();
  void asking.confirm();
  asking.ask('another');
  asking.cancel();
  expect(asking).toMatchObject({ subject: 'notes', busy: true });
  expect(act).toHaveBeenCalledExactlyOnceWith('notes');

  fail(new Error('offline'));
  await running;
  expect(asking).toMatchObject({ subject: 'notes', busy: false, failed: true });

  act.mockResolvedValueOnce();
  await asking.confirm();
  expect(asking).toMatchObject({ subject: null, busy: false, failed: false });
});
