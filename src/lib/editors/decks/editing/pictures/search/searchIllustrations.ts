import * as v from 'valibot';
import { isIllustrationTheme } from '../illustrations/illustrationThemes.ts';
import type { ImageHit } from '../imageHit.ts';
import { UNAVAILABLE } from './askForHits.ts';

const indexSchema = v.array(
  v.object({
    id: v.string(),
    label: v.string(),
    concept: v.string(),
    subjectTags: v.optional(v.array(v.string()), []),
  }),
);
type Illustrations = v.InferOutput<typeof indexSchema>;

const folder = () => `${(globalThis.__DV_FONT_BASE ?? '').replace(/\/$/, '')}/illustrations`;

let index: Illustrations | undefined;

/** Our own pictures, drawn in the design of the deck. An empty query finds all. */
export async function searchIllustrations(
  query: string,
  designId: string,
  count = 40,
): Promise<readonly ImageHit[]> {
  index ??= await fetchIndex();
  if (!index) return UNAVAILABLE;
  const asked = query.trim().toLowerCase();
  const theme = isIllustrationTheme(designId) ? designId : 'corporate';
  return index
    .filter(({ label, concept, subjectTags }) =>
      [label, concept, ...subjectTags].some((word) => word.toLowerCase().includes(asked)),
    )
    .slice(0, count)
    .map(({ id, label }) => ({
      id,
      title: label,
      thumbnail: `${folder()}/svg/${theme}/${id}.svg`,
      source: '',
      license: '',
      creator: 'Dovrane',
      width: 600,
      height: 420,
      provider: 'Dovrane',
    }));
}

/** Only what could be read is kept: the next search asks again. */
async function fetchIndex(): Promise<Illustrations | undefined> {
  try {
    const answer = await fetch(`${folder()}/compositions.json`);
    return answer.ok ? v.parse(indexSchema, await answer.json()) : undefined;
  } catch (error) {
    console.warn('[pictures] there is no list of illustrations:', error);
    return undefined;
  }
}
