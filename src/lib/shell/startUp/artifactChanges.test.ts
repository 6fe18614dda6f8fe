import { installDictionary } from '@dovrane/ui/languages/lookup.ts';
import { clearToasts, toasts } from '@dovrane/ui/toasts/toasts.svelte.ts';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import type { PayloadOfEvent } from '#lib/bridge/access/bridgeEvents.ts';
import { en } from '#lib/core/texts/en.ts';
import { currentLocale } from '#lib/core/translate.svelte.ts';
import { watchArtifactChanges } from './artifactChanges.ts';

type Tell = (event: PayloadOfEvent<'agent:event'>) => void;

beforeEach(() => installDictionary(currentLocale(), en));
afterEach(() => {
  clearToasts();
  vi.unstubAllGlobals();
});

it.each([
  ['what was done', 'updated', { summary: 'Slide added', version: 3 }, 'Slide added', 'v3'],
  [
    'a restored version',
    'restored',
    { restoreKind: 'version', version: 4 },
    'Version 4 restored',
    'v4',
  ],
  [
    'a change to an older version',
    'snapshot',
    { toVersion: 7, diffSummary: { fromVersion: 5, branched: true } },
    'Change applied',
    'v5 → v7',
  ],
  ['a change without a version', 'updated', {}, 'Change applied', undefined],
])('confirms %s, and nothing that an agent did', (_, change, payload, text, detail) => {
  const listeners: Tell[] = [];
  const on = (_: string, listener: Tell) => listeners.push(listener);
  vi.stubGlobal('window', { dovrane: { on } });
  watchArtifactChanges();
  const event = { eventType: `artifact.${change}`, payload };
  for (const tell of listeners) {
    tell({ agentId: 'ui', runId: 'r1', event });
    tell({ agentId: 'a1', runId: 'r1', event });
    tell({ agentId: 'ui', runId: 'r1', event: { eventType: 'artifact.deleted' } });
  }
  expect(toasts.items.map((shown) => [shown.text, shown.detail])).toEqual([[text, detail]]);
});
