import * as v from 'valibot';
import { quoteEtag } from '#lib/bridge/api/etag.ts';
import { textOrNull, trueOnly } from '#lib/bridge/channels/members.ts';
import { route, type ChannelTypes } from '#lib/bridge/channels/route.ts';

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

/** What the desktop's own agents may do there; no service knows it. */
export interface DesktopSettings {
  'agent:commandEnvelope': ChannelTypes<object, unknown>;
}

function ifMatch({ etag }: { etag?: string | null }): Record<string, string> | undefined {
  return etag ? { 'If-Match': quoteEtag(etag) } : undefined;
}
