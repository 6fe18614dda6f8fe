/** Where the service answers about knowledge bases. */
export const KNOWLEDGE_BASES = '/v1/knowledge-bases';

export const knowledgeBasePath = (baseId: string) =>
  `${KNOWLEDGE_BASES}/${encodeURIComponent(baseId)}`;

export const knowledgeSourcesPath = (baseId: string) => `${knowledgeBasePath(baseId)}/sources`;

export const knowledgeSourcePath = (baseId: string, sourceId: string) =>
  `${knowledgeSourcesPath(baseId)}/${encodeURIComponent(sourceId)}`;

/** A file as somebody brought it. Its name stands last: browsers keep it under that. */
export const knowledgeFilePath = (baseId: string, { id, name }: { id: string; name: string }) =>
  `${knowledgeSourcePath(baseId, id)}/${encodeURIComponent(name)}`;

/** Its newest files, from the one at `start` on. */
export const recentKnowledgeSourcesPath = (baseId: string, n: number, start = 0) =>
  `${knowledgeSourcesPath(baseId)}?start=${start}&limit=${n}&sort=-createdAt`;

export const projectKnowledgeBasePath = (projectId: string) =>
  `/v1/projects/${encodeURIComponent(projectId)}/knowledge-base`;
