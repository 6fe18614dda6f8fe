import * as v from 'valibot';
import { quoteEtag } from '#lib/bridge/api/etag.ts';
import { textOrNull, trueOnly } from '#lib/bridge/channels/members.ts';
import { route, type ChannelTypes } from '#lib/bridge/channels/route.ts';
import type { RuleBehavior } from '#lib/bridge/permissions/rules.ts';
import { connectorRecordSchema, type ConnectorRecord } from '#lib/bridge/wire/connectors.ts';
import {
  permissionRulePageSchema,
  permissionRuleSchema,
  type PermissionRule,
  type PermissionRulePage,
  type RuleScope,
} from '#lib/bridge/wire/permissionRules.ts';
import {
  secretPageSchema,
  secretRecordSchema,
  type GitCredential,
  type SecretOrder,
  type SecretPage,
  type SecretRecord,
} from '#lib/bridge/wire/secrets.ts';

const memorySettingsSchema = v.object({ enabled: trueOnly, etag: textOrNull });

const agentSettingsSchema = v.object({
  /** Whether agents sign what they commit with the product's name. */
  commitAttribution: v.fallback(v.picklist(['dovrane', 'none']), 'none'),
  /** Whether every action of an agent is judged before it is carried out. */
  actionJudge: trueOnly,
  /** Whether the workspace lets the person choose that. */
  actionJudgeAllowed: trueOnly,
  /** Whether there is anybody here who could judge. */
  hasActionJudge: trueOnly,
  etag: textOrNull,
});

const workspaceAgentSettingsSchema = v.object({ actionJudgeAllowed: trueOnly, etag: textOrNull });

export type MemorySettings = v.InferOutput<typeof memorySettingsSchema>;
export type AgentSettings = v.InferOutput<typeof agentSettingsSchema>;
/** What holds for the agents of all who work in a workspace. */
export type WorkspaceAgentSettings = v.InferOutput<typeof workspaceAgentSettingsSchema>;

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
  /** Changes what is named, and leaves the rest. */
  'agentSettings:save': route<
    Guarded<Partial<Pick<AgentSettings, 'commitAttribution' | 'actionJudge'>>>,
    AgentSettings
  >()({
    method: 'PUT',
    address: '/v1/agent-settings',
    headers: ifMatch,
    body: ({ commitAttribution, actionJudge }) => ({ commitAttribution, actionJudge }),
    transform: (settings) => v.parse(agentSettingsSchema, settings),
  }),
  'workspaceAgentSettings:get': route<object, WorkspaceAgentSettings>()({
    method: 'GET',
    address: '/v1/workspace-agent-settings',
    transform: (settings) => v.parse(workspaceAgentSettingsSchema, settings),
  }),
  'workspaceAgentSettings:save': route<
    Guarded<Pick<WorkspaceAgentSettings, 'actionJudgeAllowed'>>,
    WorkspaceAgentSettings
  >()({
    method: 'PUT',
    address: '/v1/workspace-agent-settings',
    headers: ifMatch,
    body: ({ actionJudgeAllowed }) => ({ actionJudgeAllowed }),
    transform: (settings) => v.parse(workspaceAgentSettingsSchema, settings),
  }),
};

const readSecret = (record: unknown) => v.parse(secretRecordSchema, record);

interface SecretQuery {
  start?: number;
  limit?: number;
  q?: string;
  sort?: SecretOrder;
}

interface SecretToKeep {
  name: string;
  value: string;
  /** The version that the value takes the place of; with null it only creates. */
  ifMatch: string | null;
  /** For a secret that signs in to a Git server. */
  gitHost?: GitCredential | undefined;
}

/** The person's own secrets, which agents work with. No answer holds a value. */
export const secretRoutes = {
  'secret:list': route<SecretQuery, SecretPage>()({
    method: 'GET',
    address: '/v1/secrets',
    query: ({ start, limit, q, sort }) => ({ start, limit, q: q || undefined, sort }),
    transform: (page) => v.parse(secretPageSchema, page),
  }),
  'secret:get': route<{ name: string }, SecretRecord>()({
    method: 'GET',
    address: '/v1/secrets/:name',
    transform: readSecret,
  }),
  'secret:put': route<SecretToKeep, SecretRecord>()({
    method: 'PUT',
    address: '/v1/secrets/:name',
    headers: ({ ifMatch }): Record<string, string> =>
      ifMatch === null ? { 'If-None-Match': '*' } : { 'If-Match': quoteEtag(ifMatch) },
    body: ({ value, gitHost }) => ({ value, gitHost }),
    transform: readSecret,
  }),
  'secret:remove': route<{ name: string }, { removed: true }>()({
    method: 'DELETE',
    address: '/v1/secrets/:name',
  }),
};

/** To connect a server of tools takes as long as that needs to answer. */
const CONNECT_TIMEOUT_MS = 45_000;

/** Servers of tools that the person has connected. No answer holds a key. */
export const connectorRoutes = {
  'connector:list': route<object, { items: ConnectorRecord[] }>()({
    method: 'GET',
    address: '/v1/connectors',
    transform: ({ items }) => ({ items: v.parse(v.array(connectorRecordSchema), items) }),
  }),
  /** For one that is connected already, the key takes the place of the other. */
  'connector:connect': route<{ address: string; key?: string | undefined }, ConnectorRecord>()({
    method: 'POST',
    address: '/v1/connectors',
    body: ({ address, key }) => ({ address, key }),
    timeoutMs: CONNECT_TIMEOUT_MS,
    transform: (record) => v.parse(connectorRecordSchema, record),
  }),
  'connector:disconnect': route<{ id: string }, { removed: true }>()({
    method: 'DELETE',
    address: '/v1/connectors/:id',
  }),
};

const readRule = (rule: unknown) => v.parse(permissionRuleSchema, rule);

interface RuleQuery {
  scope?: RuleScope | undefined;
  /** The thread or project that they belong to. */
  place?: string | undefined;
  start?: number;
  limit?: number;
}

interface WrittenRule {
  text: string;
  behavior: RuleBehavior;
}

/** What agents may do without asking, what they ask about, and what they never do. */
export const permissionRoutes = {
  'permissionRules:list': route<RuleQuery, PermissionRulePage>()({
    method: 'GET',
    address: '/v1/permission-rules',
    query: ({ scope, place, start, limit }) => ({ scope, place, start, limit }),
    transform: (page) => v.parse(permissionRulePageSchema, page),
  }),
  'permissionRules:create': route<
    WrittenRule & { scope: RuleScope; placeId?: string | undefined },
    PermissionRule
  >()({
    method: 'POST',
    address: '/v1/permission-rules',
    body: ({ text, behavior, scope, placeId }) => ({ text, behavior, scope, placeId }),
    transform: readRule,
  }),
  /** A rule stays where it is. */
  'permissionRules:edit': route<Guarded<WrittenRule & { id: string }>, PermissionRule>()({
    method: 'PATCH',
    address: '/v1/permission-rules/:id',
    headers: ifMatch,
    body: ({ text, behavior }) => ({ text, behavior }),
    transform: readRule,
  }),
  'permissionRules:remove': route<Guarded<{ id: string }>, object>()({
    method: 'DELETE',
    address: '/v1/permission-rules/:id',
    headers: ifMatch,
  }),
};

/** What the desktop's own agents may do there; no service knows it. */
export interface DesktopSettings {
  'agent:commandEnvelope': ChannelTypes<object, unknown>;
  'permissions:listLocalRules': ChannelTypes<object, unknown>;
  'permissions:listSessionRules': ChannelTypes<object, unknown>;
  'permissions:removeLocalRule': ChannelTypes<{ id: string }, { removed: boolean }>;
  'permissions:removeSessionRule': ChannelTypes<
    { agentId: string; id: string },
    { removed: boolean }
  >;
}

function ifMatch({ etag }: { etag?: string | null }): Record<string, string> | undefined {
  return etag ? { 'If-Match': quoteEtag(etag) } : undefined;
}
