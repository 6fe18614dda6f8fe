import type { ProgramSpec } from '@dovrane/engines/goals/programSpec.ts';
import type { Program } from '../records.ts';

/**
 * Stands in for the service in tests: it keeps one programme. Each write has a new ETag, and one that would replace
 * another state is refused.
 */
export function fakePrograms(changed: Partial<ProgramSpec> = {}) {
  const goal = { title: 'Run', category: 'health' as const };
  const stored: Program = {
    id: 'run',
    title: 'Five kilometres',
    summary: null,
    archived: false,
    spec: { goal, tracks: [], decks: [], resources: [], ...changed },
    draft: { id: 'draft', number: 1 },
    published: null,
    etag: '1',
  };
  const calls: string[] = [];
  const fake = {
    stored,
    calls,
    /** What the answer to the next draft waits for. */
    held: Promise.resolve(),
    async invoke(channel: string, payload: Partial<Program> = {}): Promise<unknown> {
      fake.calls.push(channel);
      if (channel === 'programs:versions') return [];
      if (channel === 'programs:get') return fake.stored;
      if (payload.etag !== fake.stored.etag)
        throw Object.assign(new Error(channel), { kind: 'precondition_failed' });
      if (channel === 'programs:publish') return {};
      const { title, summary, spec } = { ...fake.stored, ...payload };
      const etag = `${Number(fake.stored.etag) + 1}`;
      const answer = { ...fake.stored, title, summary, spec, etag };
      fake.stored = answer;
      if (channel === 'programs:saveDraft') await fake.held;
      return answer;
    },
  };
  return fake;
}
