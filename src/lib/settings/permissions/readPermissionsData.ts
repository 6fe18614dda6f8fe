import type { RouteBridge } from '#lib/bridge/loads/loadBridge.ts';
import type { PermissionRule } from '#lib/bridge/wire/permissionRules.ts';
import { gatherPages, pageEndOf } from '#lib/loading/paging.ts';
import { readIfServed } from '#lib/loading/readIfServed.ts';
import { settleLoad, type SettledLoad } from '#lib/loading/settledLoad.ts';
import type { AgentSettings, WorkspaceAgentSettings } from '../channels.ts';
import { deviceRulesOf, runRulesOf, type DeviceRule, type RunRules } from './localRules.ts';
import { ruleQueryOf, type RuleQuery } from './ruleQuery.ts';

const ROWS_SHOWN = 50;
const MOST_SHOWN = 2000;
/** The service gives no more at a time. */
const LARGEST_PAGE = 200;

export interface PermissionsData {
  query: RuleQuery;
  read: SettledLoad<{ items: readonly PermissionRule[]; total: number }>;
  judge: SettledLoad<AgentSettings>;
  /** Read by administrators alone. */
  workspaceJudge: SettledLoad<WorkspaceAgentSettings>;
  /** The rules that this device keeps and those of its agents; null where the build has none. */
  local: SettledLoad<readonly DeviceRule[]> | null;
  session: SettledLoad<RunRules> | null;
}

export async function readPermissionsData(bridge: RouteBridge, url: URL): Promise<PermissionsData> {
  const query = ruleQueryOf(url);
  const [read, judge, workspaceJudge, local, session] = await Promise.all([
    settleLoad(readRules(bridge, query, pageEndOf(url, ROWS_SHOWN, MOST_SHOWN))),
    settleLoad(bridge.invoke('agentSettings:get')),
    settleLoad(bridge.invoke('workspaceAgentSettings:get')),
    readIfServed(bridge, 'permissions:listLocalRules', async (host) =>
      deviceRulesOf(await host.invoke('permissions:listLocalRules')),
    ),
    readIfServed(bridge, 'permissions:listSessionRules', async (host) =>
      runRulesOf(await host.invoke('permissions:listSessionRules')),
    ),
  ]);
  return { query, read, judge, workspaceJudge, local, session };
}

async function readRules(bridge: RouteBridge, { scope, place }: RuleQuery, wanted: number) {
  const { rows: items, last } = await gatherPages(
    async (limit, cursor = '0') => {
      const start = Number(cursor);
      const asked = { scope, place: place?.id, start, limit };
      const { items, total } = await bridge.invoke('permissionRules:list', asked);
      const end = start + items.length;
      return { rows: items, total, next: items.length > 0 && end < total ? String(end) : null };
    },
    wanted,
    LARGEST_PAGE,
  );
  return { items, total: last.total };
}
