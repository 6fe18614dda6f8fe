import * as v from 'valibot';
import { profilePushRoute, profileRoutes } from '#lib/bridge/channels/profile.ts';
import { settingsRoutes } from '#lib/settings/channels.ts';
import type { Area } from '../area/area.ts';
import { answerChannels, endpoint, reply } from '../common/endpoints.ts';
import { agentSettingsChannels } from './agentSettings.ts';
import { memorySettings } from './memorySettings.ts';
import { changeProfile, profileRows } from './profile.ts';
import { withEtag } from './settingsOf.ts';
import { openSeal } from './seal.ts';
import { secretTools } from './secretTools.ts';
import { secretChannels } from './vault/secretChannels.ts';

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
    ...agentSettingsChannels,
  },
);

export type { SecretTools } from './secretTools.ts';

/** How Dovrane and the agents are for one person, and what these may do and know. */
export const settingsArea: Area = {
  channels,
  tells: ['settings.changed'],
  tools: secretTools,
  toolGroup: { name: 'secrets', does: 'find or ask for a key, token or password' },
  open: ({ folder }) => ({ channels: secretChannels(openSeal(folder)) }),
};
