import type { Locale } from '@dovrane/ui/languages/locale.ts';
import { foldDiacritics } from '@dovrane/ui/text/foldDiacritics.ts';
import { withQuery } from '#lib/core/routes/address.ts';
import { skillsHref } from '#lib/core/routes/knowledge.ts';
import { SKILL_DOMAINS, type Skill, type SkillDomain } from './channels.ts';

/** What the page shows, as its address says. */
export interface SkillsQuery {
  q: string;
  domain: SkillDomain | null;
  enabledOnly: boolean;
}

const LONGEST_QUERY = 200;

export function skillsQueryOf(address: Pick<URLSearchParams, 'get'>): SkillsQuery {
  const q = Array.from(address.get('q')?.trim() ?? '');
  const domain = address.get('domain');
  return {
    q: q.slice(0, LONGEST_QUERY).join(''),
    domain: SKILL_DOMAINS.find((known) => known === domain) ?? null,
    enabledOnly: address.get('active') === '1',
  };
}

export function skillsFilterHref(query: SkillsQuery, changes: Partial<SkillsQuery>): string {
  const { q, domain, enabledOnly } = { ...query, ...changes };
  return withQuery(skillsHref(), { q, domain, active: enabledOnly ? '1' : null });
}

/** Those in which every word of the search stands, whatever its accents. */
export function matchingSkills(
  skills: readonly Skill[],
  { q, domain, enabledOnly }: SkillsQuery,
  locale: Locale,
): Skill[] {
  const words = foldDiacritics(q).split(/\s+/);
  return skills.filter((skill) => {
    const { name, description, use } = skill;
    const text = foldDiacritics([name, description, use].map((said) => said[locale]).join(' '));
    return (
      (domain === null || skill.domain === domain) &&
      (!enabledOnly || skill.enabled) &&
      words.every((word) => text.includes(word))
    );
  });
}
