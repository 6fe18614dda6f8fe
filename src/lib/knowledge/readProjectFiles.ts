import * as v from 'valibot';
import { bringTexts } from '#lib/core/translate.svelte.ts';
import { knowledge } from './area.ts';
import { projectKnowledgeBasePath } from './reading/paths.ts';
import { knowledgeReader, readKnowledgeJson, readRecentSources } from './reading/readKnowledge.ts';
import { knowledgeBaseSchema, type KnowledgeSource } from './records.ts';

/** How many files a project shows beside its conversations; the page of its base has them all. */
const PROJECT_FILES = 50;

export interface ProjectFilesRead {
  /** Null before the first file. */
  baseId: string | null;
  /** The newest first. */
  sources: KnowledgeSource[];
  total: number;
}

/**
 * The files of a project, for the load of a page that shows them and declares `depProjectFiles`; null when they cannot be
 * read. What is said of them comes along.
 */
export async function readProjectFiles(
  fetch: typeof globalThis.fetch,
  projectId: string,
): Promise<ProjectFilesRead | null> {
  const [files] = await Promise.all([read(fetch, projectId), bringTexts(knowledge.texts)]);
  return files;
}

async function read(
  fetch: typeof globalThis.fetch,
  projectId: string,
): Promise<ProjectFilesRead | null> {
  const reader = knowledgeReader(fetch);
  if (!reader) return null;
  const base = await readKnowledgeJson(
    reader(projectKnowledgeBasePath(projectId)),
    v.nullable(knowledgeBaseSchema),
  );
  if (!base.ok && base.status !== 404) return null;
  if (!base.ok || !base.value) return { baseId: null, sources: [], total: 0 };
  const { id: baseId } = base.value;
  const sources = await readRecentSources(reader, baseId, PROJECT_FILES);
  return sources.ok ? { baseId, sources: sources.value.items, total: sources.value.total } : null;
}
