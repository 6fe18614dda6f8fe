import * as v from 'valibot';
import { tool } from '../../area/tool.ts';
import { groupNamed, groupsOf } from '../thinking/toolGroups.ts';

/** Brings the tools of a group. Which there are is added to what it says. */
export const joinTools = tool({
  does: 'Brings more of your tools. Look here before you say that you cannot do something:',
  args: v.object({ group: v.pipe(v.string(), v.description('Its name')) }),
  ownWords: true,
  act({ service, run: { accountId } }, { group }) {
    const found = groupNamed(service, accountId, group);
    if (!found) {
      const names = groupsOf(service, accountId).map(({ name }) => name);
      return { ok: false, output: `There is no such group. There are: ${names.join(', ')}.` };
    }
    return { ok: true, output: `You have the tools for ${found.name} now.`, joins: found.name };
  },
});
