import type { Migrations } from '../../common/database.ts';
import { wordsOf } from '../../common/searchText.ts';

/**
 * What artefacts are found by. Each has a row with its title and its text. Beside it, under the same number with a
 * minus, stands the title of one whose text was not read since it was made or renamed: so it is found at once.
 *
 * Lists join the view `artifact_matches`, in which an artefact may stand twice for that reason:
 *
 *   JOIN (SELECT artifact_id, min(rank) AS rank FROM artifact_matches
 *     WHERE words MATCH ${matchOfLibrary(q)} GROUP BY artifact_id) ON artifact_id = artifacts.id
 *
 * What fits best has the lowest rank. Whose it is, and whether it lies in the trash, is for the list to ask.
 */
export const indexMigrations: Migrations = {
  area: 'libraryIndex',
  steps: [
    `CREATE TABLE indexed_artifacts (
      position INTEGER PRIMARY KEY AUTOINCREMENT,
      artifact_id TEXT NOT NULL UNIQUE REFERENCES artifacts ON DELETE CASCADE,
      waits INTEGER NOT NULL DEFAULT 1
    ) STRICT;
    CREATE INDEX artifacts_to_read ON indexed_artifacts (position) WHERE waits;
    CREATE VIRTUAL TABLE artifact_words USING fts5(title, text, content = '',
      contentless_delete = 1, prefix = '2', tokenize = 'unicode61 remove_diacritics 2');
    INSERT INTO artifact_words (artifact_words, rank) VALUES ('rank', 'bm25(8.0, 1.0)');
    CREATE VIEW artifact_matches AS
      SELECT artifact_id, found.artifact_words AS words, found.rank AS rank
      FROM artifact_words AS found JOIN indexed_artifacts ON position = abs(found.rowid);

    CREATE TRIGGER index_artifact AFTER INSERT ON artifacts BEGIN
      INSERT INTO indexed_artifacts (artifact_id) VALUES (new.id);
      INSERT INTO artifact_words (rowid, title, text)
        SELECT -position, ${searched('new.title')}, '' FROM indexed_artifacts
        WHERE artifact_id = new.id;
    END;
    CREATE TRIGGER index_title AFTER UPDATE OF title ON artifacts WHEN new.title <> old.title BEGIN
      UPDATE indexed_artifacts SET waits = 1 WHERE artifact_id = new.id;
      DELETE FROM artifact_words
        WHERE rowid = (SELECT -position FROM indexed_artifacts WHERE artifact_id = new.id);
      INSERT INTO artifact_words (rowid, title, text)
        SELECT -position, ${searched('new.title')}, '' FROM indexed_artifacts
        WHERE artifact_id = new.id;
    END;
    CREATE TRIGGER index_version AFTER UPDATE OF head_version ON artifacts
      WHEN new.head_version <> old.head_version BEGIN
      UPDATE indexed_artifacts SET waits = 1 WHERE artifact_id = new.id;
    END;
    CREATE TRIGGER forget_words AFTER DELETE ON indexed_artifacts BEGIN
      DELETE FROM artifact_words WHERE rowid IN (old.position, -old.position);
    END;

    INSERT INTO indexed_artifacts (artifact_id) SELECT id FROM artifacts;
    INSERT INTO artifact_words (rowid, title, text)
      SELECT -position, ${searched('title')}, '' FROM indexed_artifacts
      JOIN artifacts ON id = artifact_id;`,
  ],
};

/** As `indexedText` spells it. */
function searched(title: string): string {
  const spelled = [
    ['ß', 'ss'],
    ['œ', 'oe'],
    ['Œ', 'oe'],
    ['æ', 'ae'],
    ['Æ', 'ae'],
  ];
  return spelled.reduce((sql, [from, to]) => `replace(${sql}, '${from}', '${to}')`, title);
}

/** All words, the last one perhaps not written out yet; of a letter alone only titles know what it begins. */
export function matchOfLibrary(text: string): string {
  const words = wordsOf(text).map((word) => `"${word}"`);
  const last = words.pop();
  if (last === undefined) return '""';
  const begun = last.length > '"a"'.length ? `${last}*` : `(${last} OR title : ${last}*)`;
  return [...words, begun].join(' AND ');
}
