import { toast } from '@dovrane/ui';
import { translate } from '#lib/core/translate.svelte.ts';

/** Says that a film could not be finished, and why if the person can do something about it. */
export function tellNotRendered(failure: unknown): void {
  console.warn('[video-editor]', failure);
  const isFull = failure instanceof DOMException && failure.name === 'QuotaExceededError';
  toast(translate(isFull ? 'videoEditor.noRoom' : 'videoEditor.notRendered'), 'bad');
}
