import { afterEach, expect, test, vi } from 'vitest';
import { UNAVAILABLE } from './askForHits.ts';
import { searchIllustrations } from './searchIllustrations.ts';
import { searchOpenverse } from './searchOpenverse.ts';
import { searchWikimediaCommons } from './searchWikimediaCommons.ts';

const answers = vi.fn<typeof fetch>();
vi.stubGlobal('fetch', answers);
afterEach(() => void answers.mockReset());

const PICTURE = 'https://api.openverse.org/v1/images/1/thumb/';

test('Openverse finds what can be shown', async () => {
  const found = { foreign_landing_url: 'https://lakes.example', license: 'by', width: 800 };
  answers.mockResolvedValue(
    Response.json({
      results: [
        { ...found, id: 1, title: null, thumbnail: PICTURE },
        { ...found, id: 2, title: 'Without a picture' },
        { ...found, id: 3, title: 'Of another host', thumbnail: 'https://elsewhere.example/3' },
        null,
      ],
    }),
  );
  expect(await searchOpenverse(' lake & hill ')).toEqual([
    {
      id: '1',
      title: 'Image',
      thumbnail: PICTURE,
      source: 'https://lakes.example',
      license: 'by',
      creator: '',
      width: 800,
      height: 0,
      provider: 'Openverse',
    },
  ]);
  const asked = new URL(String(answers.mock.calls[0]?.[0]));
  expect(asked.searchParams.get('q')).toBe('lake & hill');
  expect(await searchOpenverse('  ')).toEqual([]);
  expect(answers).toHaveBeenCalledOnce();
});

test('Commons names pictures and people without markup', async () => {
  const info = { thumburl: 'https://upload.wikimedia.org/a.jpg', thumbwidth: 320 };
  const artist = { value: '<a href="https://x.example">Lena <b>&amp;</b>\n Sons</a>' };
  answers.mockResolvedValue(
    Response.json({
      query: {
        pages: {
          8: {
            pageid: 8,
            title: 'File:Sunset over Bern.jpeg',
            imageinfo: [{ ...info, extmetadata: { Artist: artist } }],
          },
          9: { pageid: 9, title: 'File:.png', imageinfo: [info] },
          10: { pageid: 10, title: 'File:Lost.png' },
        },
      },
    }),
  );
  expect(await searchWikimediaCommons('sunset')).toMatchObject([
    { id: '8', title: 'Sunset over Bern', creator: 'Lena & Sons', license: 'libre', height: 0 },
    { id: '9', title: 'Image', creator: 'auteur inconnu', license: 'libre' },
  ]);
});

test.each([
  ['refuses', async () => new Response(null, { status: 429 })],
  ['answers with a page', async () => new Response('<p>Busy')],
  ['cannot be reached', () => Promise.reject(new TypeError('offline'))],
])('a service that %s is told from one that finds nothing', async (_, answer) => {
  vi.spyOn(console, 'warn').mockReturnValue();
  answers.mockImplementation(answer);
  expect(await searchOpenverse('lake')).toBe(UNAVAILABLE);
  expect(await searchWikimediaCommons('lake')).toBe(UNAVAILABLE);
  answers.mockResolvedValue(Response.json({}));
  expect(await searchWikimediaCommons('lake')).not.toBe(UNAVAILABLE);
});

test('illustrations are found in the design of the deck, also after a request was lost', async () => {
  vi.spyOn(console, 'warn').mockReturnValue();
  globalThis.__DV_FONT_BASE = '/slides/';
  answers.mockRejectedValueOnce(new TypeError('offline'));
  expect(await searchIllustrations('', 'bauhaus')).toBe(UNAVAILABLE);

  const list = [
    { id: 'book', label: 'Livre', concept: 'lecture', subjectTags: ['Buch'] },
    { id: 'team', label: 'Équipe', concept: 'collaboration' },
  ];
  answers.mockResolvedValueOnce(Response.json(list));
  const folder = '/slides/illustrations/svg';
  expect(await searchIllustrations(' buch', 'bauhaus')).toMatchObject([
    { title: 'Livre', thumbnail: `${folder}/bauhaus/book.svg`, provider: 'Dovrane' },
  ]);
  expect(await searchIllustrations('équipe', 'dovrane')).toMatchObject([
    { thumbnail: `${folder}/corporate/team.svg` },
  ]);
  expect(await searchIllustrations('', '', 1)).toHaveLength(1);
});
