import * as v from 'valibot';
import type { Service } from '../../common/service.ts';
import { foundRow, type Found } from './search.ts';

export type Placed = v.InferOutput<typeof foundRow>;

/** In letters: so much comes along beside what was found. */
const MOST_AROUND = 2_500;

/**
 * What was found with what stands before and after it, since an answer often goes on there. What follows each other in
 * a file stands together, as there; the closest comes first.
 */
export function withNeighbours(service: Service, found: readonly Found[]): Placed[][] {
  const taken = new Map<number, Placed>(found.map((one) => [one.id, one]));
  let room = MOST_AROUND;
  for (const { id } of found) {
    for (const next of besides(service, id)) {
      if (taken.has(next.id) || next.text.length > room) continue;
      taken.set(next.id, next);
      room -= next.text.length;
    }
  }
  const stretches: Placed[][] = [];
  for (const { id } of found) {
    if (!taken.has(id)) continue;
    let from = id;
    while (follows(taken.get(from - 1), taken.get(from))) from -= 1;
    const stretch: Placed[] = [];
    for (let one = taken.get(from); one; one = taken.get(one.id + 1)) {
      if (stretch.length > 0 && !follows(stretch.at(-1), one)) break;
      stretch.push(one);
      taken.delete(one.id);
    }
    stretches.push(stretch);
  }
  return stretches;
}

const follows = (one: Placed | undefined, next: Placed | undefined) =>
  one !== undefined && one.sourceId === next?.sourceId;

/** Passages are written in the order of their file, one after the other. */
function besides({ database: { sql } }: Service, id: number): Placed[] {
  const rows = sql.all`SELECT beside.id, beside.source_id AS sourceId, found_name AS file,
      beside.heading, beside.page, beside.text
    FROM knowledge_passages AS one
    JOIN knowledge_passages AS beside ON beside.id IN (one.id + 1, one.id - 1)
      AND beside.source_id = one.source_id AND beside.version = one.version
    JOIN knowledge_sources ON knowledge_sources.id = one.source_id
    WHERE one.id = ${id} ORDER BY beside.id DESC`;
  return v.parse(v.array(foundRow), rows);
}
