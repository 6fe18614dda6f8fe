import * as v from 'valibot';
import { tool } from '../area/tool.ts';
import { skillsOf, skillsOff } from './skills.ts';

export const skillTools = {
  skill: tool({
    does: 'Tells you how to go about a task that one of your skills is for.',
    ownWords: true,
    args: v.object({ name: v.pipe(v.string(), v.description('As your skills are listed')) }),
    act({ service, run }, { name }) {
      const wanted = name.trim().toLowerCase();
      const found = skillsOf(service).find(({ id, name: names }) =>
        [id, ...Object.values(names)].some((one) => one.toLowerCase() === wanted),
      );
      if (!found) return { ok: false, output: `There is no skill “${name}”.` };
      const isOff = skillsOff(service, run.accountId).has(found.id);
      return isOff ? { ok: false, output: SWITCHED_OFF } : { ok: true, output: found.text };
    },
  }),
};

export type SkillTools = typeof skillTools;

const SWITCHED_OFF =
  'The person has switched this skill off. Do not do such a task in another way: say that it is off.';
