/** What a Git repository knows of itself is one packed file beside its files. Only commands see it. */
export function isRepository(path: string): boolean {
  return path === '.git' || path.endsWith('/.git');
}
