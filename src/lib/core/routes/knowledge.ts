export const knowledgeHref = () => '/knowledge';
export const knowledgeBaseHref = (baseId: string) => `/knowledge/${encodeURIComponent(baseId)}`;

/** What the agents remember. */
export const memoryHref = () => '/memory';
export const newMemoryHref = () => '/memory/new';
export const memoryItemHref = (memoryId: string) => `/memory/${encodeURIComponent(memoryId)}`;

export const skillsHref = () => '/skills';
