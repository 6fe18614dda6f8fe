export const projectsHref = () => '/projects';
export const archivedProjectsHref = () => '/projects/archived';
export const projectHref = (projectId: string) => `/projects/${encodeURIComponent(projectId)}`;

/** Closes the dialog for a new project, which is open while the address says "new". */
export function closeNewHref(address: URL): string {
  const query = new URLSearchParams(address.searchParams);
  query.delete('new');
  return query.size === 0 ? address.pathname : `${address.pathname}?${query}`;
}
