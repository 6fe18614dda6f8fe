import { skillsHref } from '#lib/core/routes/knowledge.ts';
import type { CallingRun } from '../area/tool.ts';
import type { Service } from '../common/service.ts';
import { skillsOf, skillsOff } from './skills.ts';

/** What a model has to know of the skills, by the names that the person reads. */
export function skillInstructions(service: Service, { accountId, locale }: CallingRun): string {
  const off = skillsOff(service, accountId);
  const linesOf = (isOff: boolean) =>
    skillsOf(service)
      .filter(({ id }) => off.has(id) === isOff)
      .map(({ name, use }) => `- ${name[locale]}: ${use.en}`);
  return [
    [ON, ...linesOf(false)],
    [OFF, ...linesOf(true)],
  ]
    .filter(({ length }) => length > 1)
    .flat()
    .join('\n');
}

const ON =
  'You have skills for some kinds of tasks. Before you begin with such a task, read with the tool “skill” how to go about it:';
const OFF = `The person has switched off the following skills. Do not do what they are for, even where a tool could, and do not offer it. When you are asked for it, say that the skill is switched off, and that it can be switched on under [Skills](${skillsHref()}):`;
