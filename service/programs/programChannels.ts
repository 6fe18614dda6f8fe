import { programSpec } from '@dovrane/engines/goals/programSpec.ts';
import { programStart } from '@dovrane/engines/goals/programStart.ts';
import { layOut } from '@dovrane/engines/goals/versions/layOut.ts';
import * as v from 'valibot';
import type { programRoutes } from '#lib/programs/channels.ts';
import { LONGEST_PROGRAM_TITLE } from '#lib/programs/records.ts';
import { iso } from '../common/clock.ts';
import { endpoint, reply, type Endpoints } from '../common/endpoints.ts';
import { isRefusal, seeing } from './access.ts';
import { previewDecks } from './handedDecks.ts';
import {
  changeProgram,
  makeProgram,
  publish,
  removeProgram,
  saveDraft,
  wireProgram,
} from './programs.ts';
import { resourcesOf } from './resources.ts';
import { readPrograms, readVersions, type StoredVersion } from './stored.ts';

const title = v.pipe(v.string(), v.trim(), v.minLength(1), v.maxLength(LONGEST_PROGRAM_TITLE));
const LONGEST_SUMMARY = 2000;

const wireVersion = ({ id, number, publishedAt }: StoredVersion) => ({
  id,
  number,
  status: publishedAt === null ? ('draft' as const) : ('published' as const),
  publishedAt: iso(publishedAt),
});

export const programChannels = {
  'programs:list': endpoint({
    handle: ({ service, account }) =>
      reply({
        programs: readPrograms(service, { accountId: account.id }).flatMap((program) => {
          const wired = wireProgram(service, program);
          return isRefusal(wired) ? [] : wired;
        }),
      }),
  }),
  'programs:create': endpoint({
    body: v.object({ title }),
    handle({ service, account, body }) {
      const made = wireProgram(service, makeProgram(service, account.id, body));
      return isRefusal(made) ? made : reply(made, { status: 201 });
    },
  }),
  'programs:get': endpoint({
    handle: (call) =>
      seeing(call, 'program', call.params.programId, (program) =>
        wireProgram(call.service, program),
      ),
  }),
  'programs:versions': endpoint({
    handle: (call) =>
      seeing(call, 'program', call.params.programId, ({ id: programId }) =>
        readVersions(call.service, { programId }).map(wireVersion),
      ),
  }),
  'programs:update': endpoint({
    body: v.object({
      title: v.optional(title),
      summary: v.optional(v.nullable(v.pipe(v.string(), v.trim(), v.maxLength(LONGEST_SUMMARY)))),
      archived: v.optional(v.boolean()),
    }),
    handle: (call) =>
      seeing(call, 'program', call.params.programId, (program) =>
        changeProgram(call.service, program, call, call.body),
      ),
  }),
  'programs:saveDraft': endpoint({
    body: programSpec,
    handle: (call) =>
      seeing(call, 'program', call.params.programId, (program) =>
        saveDraft(call.service, program, call, call.body),
      ),
  }),
  'programs:publish': endpoint({
    handle: (call) =>
      seeing(call, 'program', call.params.programId, (program) =>
        publish(call.service, program, call),
      ),
  }),
  'programs:delete': endpoint({
    handle: (call) =>
      seeing(call, 'program', call.params.programId, (program) =>
        removeProgram(call.service, program),
      ),
  }),
  'programVersions:get': endpoint({
    handle: (call) =>
      seeing(call, 'version', call.params.versionId, (version) => ({
        ...wireVersion(version),
        spec: version.spec,
      })),
  }),
  'programVersions:preview': endpoint({
    query: v.object({ start: programStart }),
    handle: (call) =>
      seeing(call, 'version', call.params.versionId, (version) => ({
        ...layOut(version.spec, call.query.start),
        decks: previewDecks(call.service, version),
        resources: resourcesOf(call.service, version, call.account.id),
      })),
  }),
} satisfies Partial<Endpoints<typeof programRoutes>>;
