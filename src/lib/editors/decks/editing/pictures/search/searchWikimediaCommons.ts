import { unescape } from '@dovrane/engines/office/xmlEscapes.ts';
import * as v from 'valibot';
import { PICTURE_SERVICES } from '#lib/core/buildSettings.ts';
import type { ImageHit } from '../imageHit.ts';
import { askForHits } from './askForHits.ts';

const text = v.fallback(v.string(), '');
const pixels = v.fallback(v.number(), 0);
/** Written as markup. */
const noted = v.fallback(
  v.pipe(
    v.object({ value: v.string() }),
    v.transform(({ value }) => wordsOf(value)),
  ),
  '',
);
const pictureSchema = v.object({
  thumburl: v.pipe(v.string(), v.nonEmpty()),
  descriptionurl: text,
  thumbwidth: pixels,
  thumbheight: pixels,
  extmetadata: v.fallback(v.object({ LicenseShortName: noted, Artist: noted }), {
    LicenseShortName: '',
    Artist: '',
  }),
});
const pageSchema = v.object({
  pageid: v.fallback(v.pipe(v.union([v.string(), v.number()]), v.transform(String)), ''),
  title: text,
  imageinfo: v.looseTuple([pictureSchema]),
});
/** Without a hit there is no `query`. */
const answerSchema = v.object({
  query: v.fallback(v.object({ pages: v.record(v.string(), v.unknown()) }), { pages: {} }),
});

export async function searchWikimediaCommons(
  query: string,
  count = 24,
): Promise<readonly ImageHit[]> {
  if (!query.trim()) return [];
  const asked = new URLSearchParams({
    action: 'query',
    format: 'json',
    origin: '*',
    generator: 'search',
    gsrsearch: `${query.trim()} filetype:bitmap|drawing`,
    gsrnamespace: '6',
    gsrlimit: String(count),
    prop: 'imageinfo',
    iiprop: 'url|size|mime|extmetadata',
    iiurlwidth: '320',
  });
  return askForHits(`${PICTURE_SERVICES.commons}/w/api.php?${asked}`, (answer) =>
    Object.values(v.parse(answerSchema, answer).query.pages).flatMap(hitOf),
  );
}

function hitOf(page: unknown): ImageHit[] {
  const { success, output } = v.safeParse(pageSchema, page);
  if (!success) return [];
  const { pageid, title, imageinfo } = output;
  const [{ thumburl, descriptionurl, thumbwidth, thumbheight, extmetadata }] = imageinfo;
  return [
    {
      id: pageid,
      title: title.replace(/^File:/, '').replace(/\.[a-z\d]+$/i, '') || 'Image',
      thumbnail: thumburl,
      source: descriptionurl,
      license: extmetadata.LicenseShortName || 'libre',
      creator: extmetadata.Artist || 'auteur inconnu',
      width: thumbwidth,
      height: thumbheight,
      provider: 'Wikimedia Commons',
    },
  ];
}

const wordsOf = (markup: string) =>
  unescape(markup.replace(/<[^>]*>/g, ' '))
    .replace(/\s+/g, ' ')
    .trim();
