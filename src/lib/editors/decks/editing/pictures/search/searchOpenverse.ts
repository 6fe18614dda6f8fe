import * as v from 'valibot';
import { PICTURE_SERVICES } from '#lib/core/buildSettings.ts';
import type { ImageHit } from '../imageHit.ts';
import { askForHits } from './askForHits.ts';

const text = v.fallback(v.string(), '');
const pixels = v.fallback(v.number(), 0);
const pictureSchema = v.object({
  id: v.fallback(v.pipe(v.union([v.string(), v.number()]), v.transform(String)), ''),
  title: text,
  thumbnail: v.pipe(v.string(), v.nonEmpty()),
  foreign_landing_url: text,
  license: text,
  creator: text,
  width: pixels,
  height: pixels,
});
const answerSchema = v.object({ results: v.fallback(v.array(v.unknown()), []) });

export async function searchOpenverse(query: string, count = 24): Promise<readonly ImageHit[]> {
  if (!query.trim()) return [];
  const asked = new URLSearchParams({
    q: query.trim(),
    page_size: String(count),
    mature: 'false',
    license_type: 'commercial,modification',
  });
  return askForHits(`${PICTURE_SERVICES.openverse}/v1/images/?${asked}`, (answer) =>
    v.parse(answerSchema, answer).results.flatMap(hitOf),
  );
}

function hitOf(found: unknown): ImageHit[] {
  const { success, output } = v.safeParse(pictureSchema, found);
  if (!success) return [];
  const { foreign_landing_url: source, title, ...rest } = output;
  return [{ ...rest, source, title: title || 'Image', provider: 'Openverse' }];
}
