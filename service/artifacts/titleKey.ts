import type { Service } from '../common/service.ts';

/** What a title is sorted by, since SQLite sorts by bytes: without accents, and with numbers of equal length. */
export function titleKey(title: string): string {
  return title
    .normalize('NFKD')
    .replace(/\p{M}/gu, '')
    .toLowerCase()
    .replace(/\d+/g, (digits) => digits.padStart(12, '0'));
}

/** For titles from before there were keys. */
export function keyTitles({ database }: Service): void {
  const { sql } = database;
  database.transaction(() => {
    for (const {
      id = null,
      title,
    } of sql.all`SELECT id, title FROM artifacts WHERE title_key = ''`) {
      sql.run`UPDATE artifacts SET title_key = ${titleKey(String(title))} WHERE id = ${id}`;
    }
  });
}
