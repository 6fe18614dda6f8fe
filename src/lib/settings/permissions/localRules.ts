import * as v from 'valibot';
import { PERMISSION_BEHAVIORS, type RuleBehavior } from '#lib/bridge/permissions/rules.ts';
import { PERMISSION_SCOPES } from '#lib/bridge/wire/permissionRules.ts';
import type { SettledLoad } from '#lib/loading/settledLoad.ts';

const shared = { id: v.string(), text: v.string(), behavior: v.picklist(PERMISSION_BEHAVIORS) };
const deviceRuleSchema = v.object({ ...shared, scope: v.picklist(PERMISSION_SCOPES) });
const runRulesSchema = v.object({
  rules: v.array(v.object({ ...shared, agentId: v.string() })),
  /** How many agents at work did not say what rules they have. */
  unanswered: v.number(),
});

/** A rule that the device keeps for itself. */
export type DeviceRule = v.InferOutput<typeof deviceRuleSchema>;
/** Those that agents hold for as long as they work. */
export type RunRules = v.InferOutput<typeof runRulesSchema>;

export const deviceRulesOf = (answer: unknown) => v.parse(v.array(deviceRuleSchema), answer);
export const runRulesOf = (answer: unknown) => v.parse(runRulesSchema, answer);

export interface LocalRow {
  key: string;
  text: string;
  behavior: RuleBehavior;
  where: `permissions.local.where.${DeviceRule['scope']}`;
  removal:
    | { channel: 'permissions:removeSessionRule'; payload: { agentId: string; id: string } }
    | { channel: 'permissions:removeLocalRule'; payload: { id: string } };
}

type Read<Value> = SettledLoad<Value> | null;

/** The rules of agents at work, then those of the device. */
export function localRows(local: Read<readonly DeviceRule[]>, session: Read<RunRules>): LocalRow[] {
  const ofRuns = session?.ok ? session.value.rules : [];
  const ofDevice = local?.ok ? local.value : [];
  return [
    ...ofRuns.map(({ agentId, id, text, behavior }): LocalRow => {
      const removal = {
        channel: 'permissions:removeSessionRule',
        payload: { agentId, id },
      } as const;
      const where = 'permissions.local.where.run';
      return { key: `run:${agentId}:${id}`, text, behavior, where, removal };
    }),
    ...ofDevice.map(({ id, text, behavior, scope }): LocalRow => {
      const removal = { channel: 'permissions:removeLocalRule', payload: { id } } as const;
      const where = `permissions.local.where.${scope}` as const;
      return { key: `local:${id}`, text, behavior, where, removal };
    }),
  ];
}

/** Some rules may be missing in the list. */
export function isPartlyRead(local: Read<unknown>, session: Read<RunRules>): boolean {
  return !local?.ok || !session?.ok || session.value.unanswered > 0;
}
