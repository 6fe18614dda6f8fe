import * as v from 'valibot';
import {
  askedWords,
  closestPart,
  shareOf,
  tellingOf,
  termOf,
  weighed,
} from '../../common/closeness.ts';
import type { Service } from '../../common/service.ts';

/** A passage, and where it stands. */
export const foundRow = v.object({
  /** Of the passage. */
  id: v.number(),
  sourceId: v.string(),
  /** As the version was called that says this. */
  file: v.string(),
  heading: v.string(),
  page: v.nullable(v.number()),
  text: v.string(),
});

export interface Found extends v.InferOutput<typeof foundRow> {
  /** How much of the question it holds, from 0 to 1. */
  share: number;
  /** The sentences that hold most of it. */
  closest: string;
}

const MOST_FOUND = 5;
/** Among so many the order is looked at more closely. */
const LOOKED_AT = 30;
/** Of a text that somebody has pasted, the first words say what it is about. */
const MOST_WORDS = 40;

/** So many passages are compared in time; only large bases have more of them for one question. */
const MOST_COMPARED = 30_000;

/** The passages of a base that come closest to a question, the best first. None has to hold all of its words. */
export function searchBase(service: Service, baseId: string, question: string): Found[] {
  const { sql } = service.database;
  const base = sql.get`SELECT place FROM knowledge_bases WHERE id = ${baseId}`;
  const asked = askedWords(question, MOST_WORDS);
  if (!base || asked.length === 0) return [];
  const here = `place : "b${base['place']}"`;
  const among = (terms: readonly string[]) =>
    `${here} AND {heading text} : (${terms.join(' OR ')})`;
  const count = (match: string) =>
    Number(
      sql.get`SELECT count(*) AS count FROM passage_words
      WHERE passage_words MATCH ${match}`?.['count'],
    );

  const all = count(here);
  const words = asked.map((word) => ({ ...word, count: count(among([termOf(word)])) }));
  const terms = tellingOf(words, MOST_COMPARED).map(termOf);
  if (terms.length === 0) return [];
  const rows = sql.all`SELECT found.id, source_id AS sourceId, found_name AS file, found.heading, page, found.text
    FROM passage_words JOIN knowledge_passages AS found ON found.id = passage_words.rowid
    JOIN knowledge_sources ON knowledge_sources.id = source_id AND found_version = found.version
    WHERE passage_words MATCH ${among(terms)} ORDER BY passage_words.rank LIMIT ${LOOKED_AT}`;

  const asking = weighed(words, all);
  return v
    .parse(v.array(foundRow), rows)
    .map((row) => ({ ...row, share: shareOf(asking, `${row.heading} ${row.text}`) }))
    .toSorted((one, other) => other.share - one.share)
    .slice(0, MOST_FOUND)
    .map((row) => ({ ...row, closest: closestPart(asking, row.text) }));
}
