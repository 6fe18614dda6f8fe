import * as v from 'valibot';
import { skillRoutes } from '#lib/skills/channels.ts';
import type { Area } from '../area/area.ts';
import { answerChannels, endpoint, reply } from '../common/endpoints.ts';
import { notFound } from '../common/refusal.ts';
import { skillsOf, skillsOff, switchSkill } from './skills.ts';
import { skillTools } from './tools.ts';

export type { SkillTools } from './tools.ts';

/** What agents know how to go about, as far as the person wants it. */
export const skillsArea: Area = {
  channels: answerChannels(skillRoutes, {
    'skill:list': endpoint({
      handle({ service, account }) {
        const off = skillsOff(service, account.id);
        return reply(
          skillsOf(service).map((skill) => {
            // What is for agents stays with them.
            const { text: _, ...shown } = skill;
            return { ...shown, enabled: !off.has(skill.id) };
          }),
        );
      },
    }),
    'skill:set': endpoint({
      body: v.object({ enabled: v.boolean() }),
      handle({ service, account, params: { id }, body: { enabled } }) {
        if (!skillsOf(service).some((skill) => skill.id === id)) return notFound('skill');
        switchSkill(service, account.id, id, enabled);
        return reply({});
      },
    }),
  }),
  tells: ['skill.changed'],
  tools: skillTools,
};
