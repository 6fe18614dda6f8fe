import type { Area } from '../area/area.ts';
import type { Service } from '../common/service.ts';
import { ruleChannels } from './ruleChannels.ts';
import { ownRules } from './ruleRecords.ts';

/** What agents may do without asking, what they ask about, and what they never do. */
export const permissionsArea: Area = {
  channels: ruleChannels,
  goesWith: { thread: forgetRulesOf, project: forgetRulesOf },
};

/** The rules of a conversation or a project go with it. */
function forgetRulesOf(service: Service, accountId: string, placeId: string): void {
  for (const { id, data } of ownRules.all(service, accountId)) {
    if (data.threadId === placeId || data.projectId === placeId) {
      ownRules.remove(service, accountId, id);
    }
  }
}
