import * as v from 'valibot';
import { quoteEtag } from '../api/etag.ts';
import { textOrNull, trueOnly } from './members.ts';
import {
  EMPTY_PROFILE,
  overlayProfile,
  profileSettingsFromSync,
  type Profile,
  type SettingsRow,
  type SettingsUpsert,
} from './profileSchema.ts';
import { route } from './route.ts';

/** Rows as a sync pull carries them. */
export interface WireSettings {
  domains: { user_settings: { rows: SettingsRow[] } };
}

export interface WireProfilePush {
  deviceId: string;
  changes: { user_settings: { upserts: SettingsUpsert[] } };
}

/** One result for each change, in their order. */
export interface WireProfilePushed {
  results: {
    user_settings: {
      upserts: { status: 'applied' | 'conflict' | 'refused'; rev?: number }[];
    };
  };
}

/** The request behind `profile:set`, a channel that the page answers itself. */
export const profilePushRoute = route<WireProfilePush, WireProfilePushed>()({
  method: 'POST',
  address: '/v1/sync/push',
});

const memorySettingsSchema = v.object({ enabled: trueOnly, etag: textOrNull });

const agentSettingsSchema = v.object({
  /** Whether agents sign what they commit with the product's name. */
  commitAttribution: v.fallback(v.picklist(['dovrane', 'none']), 'none'),
  /** Whether every action of an agent is judged before it is carried out. */
  actionJudge: trueOnly,
  /** Whether the workspace lets the person choose that. */
  actionJudgeAllowed: trueOnly,
  etag: textOrNull,
});

export type MemorySettings = v.InferOutput<typeof memorySettingsSchema>;
export type AgentSettings = v.InferOutput<typeof agentSettingsSchema>;

/** The change is refused when the record was changed since it had this ETag. */
type Guarded<Changes> = Changes & { etag?: string | null };

export const settingsRoutes = {
  'profile:get': route<object, WireSettings>()({
    method: 'GET',
    address: '/v1/profile',
    transform(pull, _, { keepProfileSettings }): Profile {
      const read = profileSettingsFromSync(pull);
      return overlayProfile(EMPTY_PROFILE, (keepProfileSettings?.(read) ?? read).values);
    },
  }),
  'memory:settings': route<object, MemorySettings>()({
    method: 'GET',
    address: '/v1/memories/settings',
    transform: (settings) => v.parse(memorySettingsSchema, settings),
  }),
  'memory:saveSettings': route<Guarded<{ enabled: boolean }>, MemorySettings>()({
    method: 'PUT',
    address: '/v1/memories/settings',
    headers: ifMatch,
    body: ({ enabled }) => ({ enabled }),
    transform: (settings) => v.parse(memorySettingsSchema, settings),
  }),
  'agentSettings:get': route<object, AgentSettings>()({
    method: 'GET',
    address: '/v1/agent-settings',
    transform: (settings) => v.parse(agentSettingsSchema, settings),
  }),
  'agentSettings:save': route<Guarded<Pick<AgentSettings, 'commitAttribution'>>, AgentSettings>()({
    method: 'PUT',
    address: '/v1/agent-settings',
    headers: ifMatch,
    body: ({ commitAttribution }) => ({ commitAttribution }),
    transform: (settings) => v.parse(agentSettingsSchema, settings),
  }),
};

function ifMatch({ etag }: { etag?: string | null }): Record<string, string> | undefined {
  return etag ? { 'If-Match': quoteEtag(etag) } : undefined;
}
