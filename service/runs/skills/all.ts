import type { Skill } from '../../area/skill.ts';
import { lessonSkill } from './lesson.ts';
import { letterSkill } from './letter.ts';
import { researchSkill } from './research.ts';
import { tidyFilesSkill } from './tidyFiles.ts';
import { webPageSkill } from './webPage.ts';

export const skills: readonly Skill[] = [
  lessonSkill,
  letterSkill,
  researchSkill,
  webPageSkill,
  tidyFilesSkill,
];
