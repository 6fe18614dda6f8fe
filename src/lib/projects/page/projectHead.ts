import type { HeldProject } from '#lib/bridge/channels/projects.ts';
import { projectRow, type ProjectRow } from '../projectRow.ts';

/** A project as its own page needs it. */
export interface ProjectHead extends ProjectRow, Pick<HeldProject, 'etag' | 'rights'> {
  /** What its agents always heed; may be empty. */
  instructions: string;
}

export function projectHead(project: HeldProject): ProjectHead {
  const { etag, rights, customInstructions } = project;
  return { ...projectRow(project), etag, rights, instructions: customInstructions ?? '' };
}
