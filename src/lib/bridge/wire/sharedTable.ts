/** A place for everybody who signs in at a service, to try how things are written together. */
export const SHARED_TABLE = {
  id: '5e7a0000-7ab1-4e00-8000-000000000001',
  kind: 'table',
  text: 'notes.md',
  picture: 'garden.svg',
} as const;
