import * as v from 'valibot';
import { liveEvent } from '#lib/bridge/live/areaEvents.ts';
import {
  DEP_AGENT_SETTINGS,
  DEP_CONNECTIONS,
  DEP_MEMORY_SETTINGS,
  DEP_NOTIFICATION_PREFS,
  DEP_PERMISSION_RULES,
  DEP_PUSH_DEVICES,
  DEP_SECRETS,
  DEP_SETTINGS,
  type LoadKey,
} from '#lib/core/loadKeys.ts';

const groupSchema = v.picklist([
  'profile',
  'memory',
  'agents',
  'workspaceAgents',
  'notifications',
  'push',
  'secrets',
  'rules',
  'connectors',
]);
export type SettingsGroup = v.InferOutput<typeof groupSchema>;

const KEYS: Record<SettingsGroup, LoadKey> = {
  profile: DEP_SETTINGS,
  memory: DEP_MEMORY_SETTINGS,
  agents: DEP_AGENT_SETTINGS,
  workspaceAgents: DEP_AGENT_SETTINGS,
  notifications: DEP_NOTIFICATION_PREFS,
  push: DEP_PUSH_DEVICES,
  secrets: DEP_SECRETS,
  rules: DEP_PERMISSION_RULES,
  connectors: DEP_CONNECTIONS,
};

export const settingsEvents = {
  'settings.changed': liveEvent({
    /** One that does not say what it is about is about everything. */
    schema: v.object({ about: v.fallback(v.optional(groupSchema), undefined) }),
    stale: ({ about }) => (about ? [KEYS[about]] : Object.values(KEYS)),
  }),
};
