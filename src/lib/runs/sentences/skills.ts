import type { Translate } from '#lib/core/texts/dictionary.ts';
import type { SubStep } from '../kinds/flow/flowKind.ts';
import type french from '../texts/fr/skills.ts';
import { readableName } from './readableName.ts';
import type { ToolGlyph } from './toolGlyphs.ts';

export type SkillId = keyof (typeof french)['skill']['name'];

/** The skills that have texts and a sign of their own. */
const SKILL_GLYPHS: Readonly<Record<SkillId, ToolGlyph>> = {
  research: { glyph: 'search', family: 'recherche' },
  report: { glyph: 'writeFile', family: 'ecriture' },
  document: { glyph: 'writeFile', family: 'ecriture' },
  presentation: { glyph: 'presentation', family: 'ecriture' },
  spreadsheet: { glyph: 'stats', family: 'ecriture' },
  graphic: { glyph: 'image', family: 'media' },
  flow: { glyph: 'delegate', family: 'ecriture' },
  site: { glyph: 'web', family: 'ecriture' },
  lesson: { glyph: 'lesson', family: 'ecriture' },
  video: { glyph: 'video', family: 'media' },
  review: { glyph: 'editFile', family: 'lecture' },
  translation: { glyph: 'discussion', family: 'ecriture' },
  analysis: { glyph: 'stats', family: 'lecture' },
};

export function isSkill(name: string): name is SkillId {
  return Object.hasOwn(SKILL_GLYPHS, name);
}

export function skillGlyph(id: string): ToolGlyph | undefined {
  return isSkill(id) ? SKILL_GLYPHS[id] : undefined;
}

/** The skill that a title or a word names: "research", or "Research: tides in Brittany". */
export function skillNamedBy(title: string): SkillId | undefined {
  const name = (title.split(':', 1)[0] ?? '').trim().toLowerCase();
  return isSkill(name) ? name : undefined;
}

/** What a person calls a skill. */
export function skillLabel(id: string, t: Translate): string {
  const name = id.toLowerCase();
  return isSkill(name) ? t(`skill.name.${name}`) : readableName(id);
}

/** What a part of a skill's step is called; the skill sends its own words. */
export function subStepLabel({ id, label, title }: SubStep): string {
  return (
    [label, title].find((text) => typeof text === 'string' && text !== '')?.toString() ??
    readableName(id)
  );
}

/** What else there is to say of it, or how far it has come. */
export function subStepDetail({ detail, done, total }: SubStep): string {
  if (typeof detail === 'string') return detail;
  return typeof done === 'number' && typeof total === 'number' ? `${done} / ${total}` : '';
}
