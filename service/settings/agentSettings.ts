import * as v from 'valibot';
import type { AgentSettings } from '#lib/settings/channels.ts';
import { endpoint, reply } from '../common/endpoints.ts';
import { refuse } from '../common/refusal.ts';
import type { Service } from '../common/service.ts';
import { settingsOf, withEtag, type Current } from './settingsOf.ts';
import { workspaceOf } from './workspace.ts';

const commitAttribution = v.picklist(['dovrane', 'none']);
const own = settingsOf(
  'agents',
  v.object({
    commitAttribution: v.optional(commitAttribution, 'dovrane'),
    actionJudge: v.optional(v.boolean(), false),
  }),
);
type Own = ReturnType<typeof own.read>['data'];

/** What holds for all who work in a workspace. */
const shared = settingsOf(
  'workspaceAgents',
  v.object({ actionJudgeAllowed: v.optional(v.boolean(), true) }),
);

const readShared = (service: Service, accountId: string) =>
  shared.read(service, workspaceOf(accountId).id);

/** Whether what agents do is judged before the person is asked, as they and their workspace want it. */
export function wantsJudge(service: Service, accountId: string): boolean {
  return (
    own.read(service, accountId).data.actionJudge &&
    readShared(service, accountId).data.actionJudgeAllowed
  );
}

/** Whether commits that agents make for a person name the product. */
export function signsCommits(service: Service, accountId: string): boolean {
  return own.read(service, accountId).data.commitAttribution === 'dovrane';
}

const ADMINISTRATORS = refuse(403, 'Only administrators decide what holds in the workspace.');

export const agentSettingsChannels = {
  'agentSettings:get': endpoint({
    handle: ({ service, account }) =>
      reply(wireSettings(service, account.id, own.read(service, account.id))),
  }),
  'agentSettings:save': endpoint({
    body: v.object({
      commitAttribution: v.optional(commitAttribution),
      actionJudge: v.optional(v.boolean()),
    }),
    handle({ service, account, body, ...conditions }) {
      const changed = own.change(service, account.id, body, conditions);
      return changed.ok ? reply(wireSettings(service, account.id, changed)) : changed;
    },
  }),
  'workspaceAgentSettings:get': endpoint({
    handle: ({ service, account }) =>
      workspaceOf(account.id).administers
        ? reply(withEtag(readShared(service, account.id)))
        : ADMINISTRATORS,
  }),
  'workspaceAgentSettings:save': endpoint({
    body: v.object({ actionJudgeAllowed: v.boolean() }),
    handle({ service, account, body, ...conditions }) {
      const { id, administers } = workspaceOf(account.id);
      if (!administers) return ADMINISTRATORS;
      const changed = shared.change(service, id, body, conditions);
      return changed.ok ? reply(withEtag(changed)) : changed;
    },
  }),
};

function wireSettings(service: Service, accountId: string, settings: Current<Own>): AgentSettings {
  return {
    ...withEtag(settings),
    actionJudgeAllowed: readShared(service, accountId).data.actionJudgeAllowed,
    hasActionJudge:
      service.model !== undefined && service.handedIn.some(({ judgesCall }) => judgesCall),
  };
}
