import * as v from 'valibot';
import type { Skill } from '../area/skill.ts';
import { recordKind } from '../common/records.ts';
import type { Service } from '../common/service.ts';

/** What a person has switched; all others are on. */
const switches = recordKind('skill', v.object({ enabled: v.boolean() }), ({ id, data }) => [
  { type: 'skill.changed', data: { id, enabled: data.enabled } },
]);

/** The skills of all areas. */
export function skillsOf({ handedIn }: Pick<Service, 'handedIn'>): Skill[] {
  return handedIn.flatMap(({ skills }) => skills ?? []);
}

/** The ids of those that a person has switched off. */
export function skillsOff(service: Service, accountId: string): ReadonlySet<string> {
  const off = switches.all(service, accountId).filter(({ data }) => !data.enabled);
  return new Set(off.map(({ id }) => id));
}

export function switchSkill(
  service: Service,
  accountId: string,
  id: string,
  enabled: boolean,
): void {
  switches.put(service, accountId, id, { enabled });
}
