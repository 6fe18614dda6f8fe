import { expect, test, vi } from 'vitest';
import { closeByAddress } from './closeByAddress.ts';

function app({ refuses = false } = {}) {
  let url = new URL('https://example.org/sites?confirm=delete');
  const arrive: (() => void)[] = [];
  const goto = vi.fn(async (to: string | URL) => {
    await new Promise<void>((done) => arrive.push(done));
    if (!refuses) url = new URL(to);
  });
  const kit = {
    page: {
      get url() {
        return url;
      },
    },
    navigating: null,
    goto,
    preloadData: async () => {},
  };
  return { kit, goto, arrive: () => arrive.splice(0).forEach((done) => done()) };
}

test('closing twice while the page is on its way navigates once', async () => {
  const { kit, goto, arrive } = app();
  const closed = vi.fn();
  const stay = vi.fn();
  const close = closeByAddress(
    () => '?',
    closed,
    () => kit,
    stay,
  );
  close();
  close();
  expect(closed).toHaveBeenCalledTimes(2);
  expect(goto).toHaveBeenCalledExactlyOnceWith('https://example.org/sites?', {
    keepFocus: true,
    noScroll: true,
  });
  arrive();
  await vi.waitFor(() => expect(kit.page.url.search).toBe(''));
  expect(stay).not.toHaveBeenCalled();
});

test('a dialog stays when its page may not be left, and can be closed again', async () => {
  const { kit, goto, arrive } = app({ refuses: true });
  const stay = vi.fn();
  const close = closeByAddress(
    () => '/sites',
    () => {},
    () => kit,
    stay,
  );
  close();
  arrive();
  await vi.waitFor(() => expect(stay).toHaveBeenCalledOnce());
  close();
  expect(goto).toHaveBeenCalledTimes(2);
});

test.each([undefined, '?confirm=delete', '/sites?confirm=delete'])(
  'closing to %s navigates nowhere',
  (href) => {
    const { kit, goto } = app();
    closeByAddress(
      () => href,
      () => {},
      () => kit,
    )();
    expect(goto).not.toHaveBeenCalled();
  },
);
