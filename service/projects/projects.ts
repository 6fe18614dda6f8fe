/*
 * Checks and completes what is stored of a project, and turns stored records into what the bridge
 * carries. newProject works before there is a record; wireProject and countProjects start from
 * one. Whether a project is archived follows from archivedAt alone, whatever its status says.
 */
import * as v from 'valibot';
import type { ProjectCounts, WireProject } from '#lib/bridge/channels/projects.ts';
import { iso } from '../common/clock.ts';
import { recordKind, type Stored } from '../common/records.ts';

const projectSchema = v.object({
  name: v.string(),
  description: v.optional(v.string(), ''),
  icon: v.optional(v.string(), ''),
  status: v.optional(v.picklist(['active', 'delivered', 'paused']), 'active'),
  pinned: v.optional(v.boolean(), false),
  color: v.optional(v.nullable(v.string()), null),
  /** A day, as text. */
  deadline: v.optional(v.nullable(v.string()), null),
  tags: v.optional(v.array(v.string()), []),
  customInstructions: v.optional(v.nullable(v.string()), null),
  /** Epoch milliseconds; null while it is not archived. */
  archivedAt: v.optional(v.nullable(v.number()), null),
});
export type ProjectData = v.InferOutput<typeof projectSchema>;
export type Project = Stored<ProjectData>;

/** The projects of an account. */
export const projects = recordKind('project', projectSchema, ({ id }) => [
  { type: 'project.changed', data: { projectId: id } },
]);

export function newProject(members: v.InferInput<typeof projectSchema>): ProjectData {
  // Throws when name is missing or a member has the wrong type.
  return v.parse(projectSchema, members);
}

export function wireProject(
  { id, etag, createdAt, updatedAt, data }: Project,
  counts: Pick<WireProject, 'threadCount' | 'artifactCount'>,
): WireProject {
  // data comes first, so that the text made of archivedAt replaces the number in it.
  return {
    ...data,
    id,
    etag,
    archived: data.archivedAt !== null,
    archivedAt: iso(data.archivedAt),
    createdAt: iso(createdAt),
    updatedAt: iso(updatedAt),
    ...counts,
  };
}

export function countProjects(all: readonly Project[]): ProjectCounts {
  // Of three active projects with one archived, total and active are 2 and archived is 1. The tags
  // of the archived one count only if an open one has them too.
  const open = all.filter(({ data }) => data.archivedAt === null);
  const having = (status: ProjectData['status']) =>
    open.filter(({ data }) => data.status === status).length;
  return {
    total: open.length,
    active: having('active'),
    delivered: having('delivered'),
    paused: having('paused'),
    archived: all.length - open.length,
    tags: [...new Set(open.flatMap(({ data }) => data.tags))].toSorted(),
  };
}
