import type { SkillDomain } from '#lib/skills/channels.ts';
import type { ToolName } from '../areas.ts';
import type { Words } from './scenario.ts';

/** Something that agents know how to go about. A person can switch it off. */
export interface Skill {
  /** Stored where somebody has switched it, so it never changes. */
  id: string;
  domain: SkillDomain;
  version: string;
  name: Words;
  description: Words;
  /** When agents use it. */
  use: Words;
  /** Those that it needs. */
  tools: readonly ToolName[];
  /** Tells an agent how to go about it. */
  text: string;
}
