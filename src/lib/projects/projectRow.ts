import { HUES, type Hue } from '@dovrane/ui/glyphs/hues.ts';
import type { Project } from '#lib/bridge/channels/projects.ts';

/** A project as lists draw it. */
export interface ProjectRow extends Pick<
  Project,
  'id' | 'name' | 'description' | 'pinned' | 'archived'
> {
  /** The tint of its icon. */
  hue: Hue;
}

export function projectRow(project: Project): ProjectRow {
  const { id, name, description, pinned, archived, color } = project;
  const hue = HUES.find((one) => one === color) ?? hueOfId(id);
  return { id, name, description, pinned, archived, hue };
}

/** The grey ones say nothing. */
const TINTS = HUES.filter((hue) => hue !== 'neutre' && hue !== 'systeme');

/** The same for an id everywhere. */
export function hueOfId(id: string): Hue {
  const sum = Array.from(id).reduce((before, letter) => before + letter.charCodeAt(0), 0);
  return TINTS[sum % TINTS.length] ?? 'neutre';
}
