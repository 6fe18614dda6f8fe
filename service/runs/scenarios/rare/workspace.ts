import type { Scenario } from '../../../area/scenario.ts';
import { CLOSING, tell } from './staging.ts';

/** How the files of a run are brought, kept and synchronised. */
export const workspace: Scenario = {
  name: 'workspace',
  title: 'The files of a run, and what goes wrong with them',
  steps: [
    tell('workspace.hydrated', { fetched: 3, inboundApplied: 1, deleted: 2 }),
    { does: 'use', tool: 'write', words: 'A file', with: { path: 'a.txt', text: 'A\n' } },
    { does: 'use', tool: 'write', words: 'Another', with: { path: 'b.txt', text: 'B\n' } },
    tell('sandbox.files_pushed', { files: [], skipped: { ignored: 12, tooLarge: 1 } }),
    tell('sandbox.watch_degraded'),
    tell('sandbox.versions_capped', { paths: ['a.txt'], morePaths: 2, cap: 50 }),
    tell('workspace.snapshot_conflict', {}, 'Not saved'),
    tell('workspace.snapshot_committed', {
      secondNames: { count: 1, paths: ['c.txt'], notKeptCount: 1, notKeptPaths: ['c.txt'] },
    }),
    tell('workspace.snapshot_committed'),
    tell('workspace.hydrated', { fetched: 0, inboundApplied: 0, deleted: 0 }),
    { does: 'say', words: CLOSING },
  ],
};
