import { recordIn, type Stored } from '@dovrane/engines/lessons/kinds/members.ts';
import { deflateSync } from 'fflate';
import type { CourseState } from './platform.ts';

/**
 * Platforms keep a text of limited length, and refuse a longer one whole. So it is packed when it has to be, and then what
 * learners miss least stays out. Nothing when even that is too long.
 */
export function keptText(state: CourseState, limit: number): string | undefined {
  for (const smaller of everSmaller(state)) {
    const text = JSON.stringify(smaller);
    const bytes = new TextEncoder().encode(text);
    // Some platforms count bytes.
    if (bytes.length <= limit) return text;
    const packed = btoa(lettersOf(deflateSync(bytes, { level: 9 })));
    if (packed.length <= limit) return packed;
  }
  return undefined;
}

/** A text that nobody can read is one of another course. */
export async function readKeptText(text: string): Promise<Stored> {
  if (text === '') return {};
  try {
    return recordIn(JSON.parse(text.startsWith('{') ? text : await unpacked(text)));
  } catch (failure) {
    console.warn('[course]', failure);
    return {};
  }
}

/** A call takes only so many arguments. */
const lettersOf = (bytes: Uint8Array) =>
  Array.from(bytes, (byte) => String.fromCharCode(byte)).join('');

/** By the browser, which can pack as well, but not at once, as a page that closes has to. */
function unpacked(text: string): Promise<string> {
  const packed = Uint8Array.from(atob(text), (letter) => letter.charCodeAt(0));
  const plain = new Blob([packed]).stream().pipeThrough(new DecompressionStream('deflate-raw'));
  return new Response(plain).text();
}

function* everSmaller(state: CourseState): Generator<CourseState> {
  yield state;
  const { scroll, media, surveys, ...lesson } = recordIn(state.lessonState);
  if (scroll) yield { ...state, lessonState: { ...lesson, media, surveys } };
  if (media) yield { ...state, lessonState: { ...lesson, surveys } };
  const answers = Object.entries(recordIn(surveys)).toSorted(
    ([, one], [, other]) => JSON.stringify(one).length - JSON.stringify(other).length,
  );
  while (answers.pop())
    yield { ...state, lessonState: { ...lesson, surveys: Object.fromEntries(answers) } };
}
