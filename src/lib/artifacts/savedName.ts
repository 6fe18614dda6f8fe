/** What a file of an artefact is called once it is saved: by its title, as lists show it. */
export function savedName(title: string, path: string): string {
  const ending = /[^/](\.[^./\s]{1,10})$/.exec(path)?.[1] ?? '';
  return title.toLowerCase().endsWith(ending.toLowerCase()) ? title : title + ending;
}
