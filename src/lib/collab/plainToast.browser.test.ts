import { expect, it, vi } from 'vitest';
import { plainToast } from './plainToast.ts';

it('says something, offers something, and goes', async () => {
  const onClick = vi.fn();
  const toast = plainToast('Could not be saved', 'error', 0, { label: 'Again', onClick });
  const box = document.querySelector('[role=alert]');
  expect(box?.textContent).toContain('Could not be saved');
  box?.querySelector('button')?.click();
  toast.close();
  expect(onClick).toHaveBeenCalledOnce();
  await vi.waitFor(() => expect(document.querySelector('[role=alert]')).toBeNull());
});
