import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { openZip, readEntry } from '@dovrane/engines/office/zip.ts';
import { LESSON_FILE, LESSON_FOLDER } from '#lib/bridge/wire/lessonFiles.ts';
import { COMPOSITION_FILE } from '#lib/bridge/wire/deckFiles.ts';
import { makeArtifact } from '../../artifacts/artifacts.ts';
import { keepContent } from '../../common/contents.ts';
import type { Service } from '../../common/service.ts';

const SEA =
  '<svg xmlns="http://www.w3.org/2000/svg" width="300" height="200"><path d="M0 0h300v200H0z" fill="teal"/></svg>';

const SPOKEN = 'WEBVTT\n\n00:00.000 --> 00:20.000\nThe water comes back.';
const captions = [{ src: './media/tides.vtt', srclang: 'en', default: true }];

/** With a picture, an icon that no theme has, a question, words that end a script elsewhere, a film and a sound. */
export const RIVERS = {
  title: 'Rivers & <seas>',
  locale: 'en',
  theme: 'sienna',
  sections: [
    {
      id: 'spring',
      title: 'Spring',
      blocks: [
        { type: 'paragraph', props: { text: 'Water finds the lowest way.</script><!--' } },
        {
          type: 'image',
          props: { image: { mode: 'asset', value: 'media/sea #1.svg', alt: 'Sea' } },
        },
        {
          type: 'list',
          variant: 'icon_list',
          props: { items: [{ text: 'Coast', icon: 'lighthouse' }] },
        },
        {
          type: 'mcq',
          props: {
            question: 'Where does it end?',
            options: [{ text: 'In the sea', correct: true }, { text: 'In a lake' }],
          },
        },
        {
          type: 'mermaid_diagram',
          props: { kind: 'pie', source: 'pie\n  "Rain" : 2\n  "Snow" : 1' },
        },
      ],
    },
    {
      id: 'coast',
      title: 'Coast',
      blocks: [
        { type: 'video', props: { video: { value: 'media/tides.webm', alt: 'Tides', captions } } },
        {
          type: 'audio',
          variant: 'waveform',
          props: { title: 'Surf', audio: { value: 'media/surf.wav', captions } },
        },
      ],
    },
  ],
};

/** One pixel, violet. */
const VIOLET =
  'iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNkYPhfDwAChwGA60e6kgAAAABJRU5ErkJggg==';

const TIDES = {
  visual_style: 'nature',
  slides: [
    {
      objects: [
        { type: 'text', x: 100, y: 60, w: 900, props: { content: 'Tides come twice a day' } },
        { type: 'image', x: 100, y: 300, w: 600, h: 400, props: { image: './media/sea.png' } },
        {
          type: 'video',
          x: 900,
          y: 300,
          w: 600,
          h: 400,
          props: { video: { value: './media/tides.webm', alt: 'Tides' } },
        },
      ],
    },
    {
      objects: [
        {
          id: 'order',
          type: 'drag_drop',
          x: 40,
          y: 40,
          w: 900,
          h: 600,
          props: {
            variant: 'order',
            correctOrder: ['b', 'a'],
            items: [
              { id: 'a', text: 'Ebb' },
              { id: 'b', text: 'Flood' },
            ],
          },
        },
      ],
    },
  ],
};

/** For tests: a lesson and a deck of somebody, by their ids. */
export function storeCourses(service: Service, ownerId: string): { lesson: string; deck: string } {
  const store = (kind: string, title: string, contents: Record<string, string | Buffer>) => {
    const files = Object.entries(contents).map(([path, content]) => {
      const bytes = Buffer.from(content);
      return { path, sha256: keepContent(service, bytes), size: bytes.length };
    });
    const metadata = { primaryFile: files[0]?.path };
    return makeArtifact(service, { ownerId, kind, title, files, metadata }).id;
  };
  const film = readFileSync(join(import.meta.dirname, '../../artifacts/samples/tides.webm'));
  return {
    lesson: store('dvf', 'Rivers', {
      [LESSON_FILE]: JSON.stringify(RIVERS),
      [`${LESSON_FOLDER}media/sea #1.svg`]: SEA,
      [`${LESSON_FOLDER}media/left over.svg`]: SEA,
      [`${LESSON_FOLDER}media/tides.webm`]: film,
      [`${LESSON_FOLDER}media/surf.wav`]: silence(20),
      [`${LESSON_FOLDER}media/tides.vtt`]: SPOKEN,
    }),
    deck: store('dvp', 'Tides', {
      [COMPOSITION_FILE]: JSON.stringify(TIDES),
      'current/media/sea.png': Buffer.from(VIOLET, 'base64'),
      'current/media/tides.webm': film,
    }),
  };
}

function silence(seconds: number): Buffer {
  const rate = 8000;
  const size = seconds * rate;
  const form = [0x46464952, size + 36, 0x45564157, 0x20746d66, 16, 0x10001, rate, rate, 0x80001];
  const header = Uint32Array.from([...form, 0x61746164, size]);
  return Buffer.concat([new Uint8Array(header.buffer), Buffer.alloc(size, 128)]);
}

/** The files of a zip file that a service has answered. */
export async function unpacked(answer: Response): Promise<Map<string, Uint8Array<ArrayBuffer>>> {
  const zip = new Uint8Array(await answer.arrayBuffer());
  return new Map(openZip(zip).map((entry) => [entry.name, new Uint8Array(readEntry(entry))]));
}
