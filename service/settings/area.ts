import * as v from 'valibot';
import { profilePushRoute, profileRoutes } from '#lib/bridge/channels/profile.ts';
import { settingsRoutes, type AgentSettings } from '#lib/settings/channels.ts';
import type { Area } from '../area/area.ts';
import { answerChannels, endpoint, reply } from '../common/endpoints.ts';
import { memorySettings } from './memorySettings.ts';
import { forgetRules } from './permissionRules.ts';
import { changeProfile, profileRows } from './profile.ts';
import { settingsOf, type Current } from './settingsOf.ts';
import { openSeal } from './seal.ts';
import { secretChannels } from './vault/secretChannels.ts';

const commitAttribution = v.picklist(['dovrane', 'none']);
const agentSettings = settingsOf(
  'agents',
  v.object({ commitAttribution: v.optional(commitAttribution, 'dovrane') }),
);

const text = v.pipe(v.string(), v.maxLength(10_000));

const channels = answerChannels(
  { ...profileRoutes, ...settingsRoutes, 'profile:set': profilePushRoute },
  {
    'profile:get': endpoint({
      handle: ({ service, account }) =>
        reply({ domains: { user_settings: { rows: profileRows(service, account) } } }),
    }),
    'profile:set': endpoint({
      body: v.object({
        changes: v.object({
          user_settings: v.object({
            upserts: v.array(
              v.object({ namespace: text, key: text, value: text, baseRev: v.number() }),
            ),
          }),
        }),
      }),
      handle: ({ service, account, body }) =>
        reply({
          results: {
            user_settings: {
              upserts: body.changes.user_settings.upserts.map((change) =>
                changeProfile(service, account.id, change),
              ),
            },
          },
        }),
    }),
    'memory:settings': endpoint({
      handle: ({ service, account }) => reply(withEtag(memorySettings.read(service, account.id))),
    }),
    'memory:saveSettings': endpoint({
      body: v.object({ enabled: v.boolean() }),
      handle({ service, account, body, ...conditions }) {
        const changed = memorySettings.change(service, account.id, body, conditions);
        return changed.ok ? reply(withEtag(changed)) : changed;
      },
    }),
    'agentSettings:get': endpoint({
      handle: ({ service, account }) =>
        reply(wireAgentSettings(agentSettings.read(service, account.id))),
    }),
    'agentSettings:save': endpoint({
      body: v.object({ commitAttribution }),
      handle({ service, account, body, ...conditions }) {
        const changed = agentSettings.change(service, account.id, body, conditions);
        return changed.ok ? reply(wireAgentSettings(changed)) : changed;
      },
    }),
  },
);

/** How Dovrane and the agents are for one person, and what these may do and know. */
export const settingsArea: Area = {
  channels,
  tells: ['settings.changed'],
  goesWith: { thread: forgetRules },
  open: ({ folder }) => ({ channels: secretChannels(openSeal(folder)) }),
};

function withEtag<Data extends object>({ etag, data }: Current<Data>): Data & { etag: string } {
  return { ...data, etag };
}

/** This service has nobody who judges what agents do. */
function wireAgentSettings(
  settings: Current<Pick<AgentSettings, 'commitAttribution'>>,
): AgentSettings {
  return { ...withEtag(settings), actionJudge: false, actionJudgeAllowed: false };
}
