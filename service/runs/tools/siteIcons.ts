/** The signs of the sites that come with the service, on a square of 16 units. */
const SIGNS: ReadonlyMap<string, string> = new Map([
  [
    'memory-lab.example',
    '<rect width="16" height="16" rx="4" fill="#5b4b8a"/><circle cx="6" cy="8" r="3" fill="#fff"/><circle cx="10" cy="8" r="3" fill="#c9bdf0"/>',
  ],
  [
    'study-notes.example',
    '<rect width="16" height="16" rx="4" fill="#f4d58d"/><path d="M4 5h8M4 8h8M4 11h5" stroke="#5c4300" stroke-width="1.5"/>',
  ],
  [
    'classroom.example',
    '<rect width="16" height="16" rx="4" fill="#3f6b57"/><path d="m8 4 5 2.5L8 9 3 6.5zM5 9v2q3 2 6 0V9" fill="#fff"/>',
  ],
  [
    'old-archive.example',
    '<rect width="16" height="16" rx="4" fill="#7a5c46"/><path d="M4 5h8v2H4zM5 8h6v4H5z" fill="#fff"/>',
  ],
]);

/** The icon of a site, as an SVG; undefined for a site that nobody here knows. */
export function siteIcon(host: string): string | undefined {
  const sign = SIGNS.get(host);
  return sign && `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 16 16">${sign}</svg>`;
}
