import * as v from 'valibot';
import { quoteEtag } from '../api/etag.ts';
import {
  count,
  filledTextOrNull,
  instant,
  instantOrNull,
  numberOrNull,
  text,
  textOrNull,
  texts,
  trueOnly,
} from './members.ts';
import { nextCursorOf } from './paging.ts';
import { route } from './route.ts';

const wireProject = v.object({
  id: v.string(),
  name: text,
  description: text,
  icon: text,
  status: v.fallback(v.pipe(v.string(), v.nonEmpty()), 'active'),
  pinned: trueOnly,
  color: textOrNull,
  deadline: filledTextOrNull,
  tags: texts,
  customInstructions: textOrNull,
  etag: textOrNull,
  archived: trueOnly,
  archivedAt: instantOrNull,
  createdAt: instant,
  updatedAt: instantOrNull,
  threadCount: count,
  artifactCount: count,
});

const projectSchema = v.pipe(
  wireProject,
  // Only the desktop shell keeps a project's files in a folder of its own.
  v.transform((project) => ({ ...project, dataDir: '' })),
);

const heldProjectSchema = v.pipe(
  v.object({
    ...wireProject.entries,
    /** What the person may do with it. */
    rights: v.fallback(v.object({ edit: trueOnly }), { edit: false }),
  }),
  v.transform((project) => ({ ...project, dataDir: '' })),
);

const countsSchema = v.object({
  total: count,
  active: count,
  delivered: count,
  paused: count,
  archived: count,
  tags: texts,
});

/** A project as the service sends it. */
export type WireProject = v.InferInput<typeof projectSchema>;
/** A project as channels answer it, its dates in epoch milliseconds. */
export type Project = v.InferOutput<typeof projectSchema>;
/** One project by itself, with what the person may do with it. */
export type WireHeldProject = v.InferInput<typeof heldProjectSchema>;
export type HeldProject = v.InferOutput<typeof heldProjectSchema>;
export type ProjectCounts = v.InferOutput<typeof countsSchema>;

/** One page of projects as the service sends it; the `Link` header names the next one. */
export interface WireProjectPage {
  projects: WireProject[];
  total?: number;
  counts?: ProjectCounts;
}

export interface ProjectPage {
  projects: Project[];
  total: number | null;
  counts: ProjectCounts | null;
  next: string | null;
}

export interface ProjectPageQuery {
  /** Words of the name. */
  q?: string;
  limit?: number;
  sort?: string;
  archived?: string;
  total?: boolean;
  after?: string;
}

/** What a person may change of a project. */
export interface ProjectUpdates {
  name?: string;
  description?: string;
  customInstructions?: string;
  archived?: boolean;
}

export const LONGEST_PROJECT_NAME = 200;
export const LONGEST_INSTRUCTIONS = 20_000;
export const LONGEST_DESCRIPTION = 2000;

export const projectRoutes = {
  'project:list': route<object, WireProject[]>()({
    method: 'GET',
    address: '/v1/projects',
    query: () => ({ all: true }),
    transform: (projects) => v.parse(v.array(projectSchema), projects),
  }),
  'project:page': route<ProjectPageQuery, WireProjectPage>()({
    method: 'GET',
    address: '/v1/projects',
    query: ({ q, limit, sort, archived, total, after }) => ({
      q: q || undefined,
      limit,
      sort,
      archived,
      total,
      after,
    }),
    map({ err, res, headers }): ProjectPage {
      // Callers of this channel read the failure's record itself.
      if (err) throw err;
      return { ...readPage(res), next: nextCursorOf(headers?.link) };
    },
  }),
  'project:get': route<{ projectId: string }, WireHeldProject>()({
    method: 'GET',
    address: '/v1/project/:projectId',
    notFoundAsNull: true,
    transform: (project) => v.parse(heldProjectSchema, project),
  }),
  'project:create': route<{ name: string; customInstructions?: string }, WireProject>()({
    method: 'POST',
    address: '/v1/projects',
    body: ({ name, customInstructions }) => ({ name, customInstructions }),
    transform: (project) => readProject(project).id,
  }),
  'project:update': route<
    { projectId: string; updates: ProjectUpdates; etag?: string | null },
    WireProject
  >()({
    method: 'PATCH',
    address: '/v1/project/:projectId',
    headers: ({ etag }) => (etag ? { 'If-Match': quoteEtag(etag) } : undefined),
    body: ({ updates }) => updates,
    transform: readProject,
  }),
  /** Its conversations and artefacts stay, outside of any project. */
  'project:delete': route<{ projectId: string }, object>()({
    method: 'DELETE',
    address: '/v1/project/:projectId',
  }),
};

/** Undefined for what is no project. */
export function heldProjectIn(answer: unknown): HeldProject | undefined {
  const read = v.safeParse(heldProjectSchema, answer);
  return read.success ? read.output : undefined;
}

function readProject(project: unknown): Project {
  return v.parse(projectSchema, project);
}

function readPage(answer: unknown): Omit<ProjectPage, 'next'> {
  if (Array.isArray(answer)) {
    throw new Error(
      'GET /v1/projects answered an array where the envelope was asked for: this api predates migration 516',
    );
  }
  const page = v.safeParse(
    v.object({
      projects: v.array(v.unknown()),
      total: numberOrNull,
      counts: v.fallback(v.nullable(countsSchema), null),
    }),
    answer,
  );
  if (!page.success) throw new Error('GET /v1/projects answered no projects array');
  return { ...page.output, projects: page.output.projects.map(readProject) };
}
