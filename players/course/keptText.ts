import { recordIn, type Stored } from '@dovrane/engines/lessons/kinds/members.ts';
import { deflateSync, inflateSync, strFromU8, strToU8 } from 'fflate';
import type { CourseState } from './platform.ts';

/**
 * Platforms keep a text of limited length, and refuse a longer one whole. So it is packed when it has to be, and then what
 * learners miss least stays out. Nothing when even that is too long.
 */
export function keptText(state: CourseState, limit: number): string | undefined {
  for (const smaller of everSmaller(state)) {
    const text = JSON.stringify(smaller);
    // Some platforms count bytes.
    if (strToU8(text).length <= limit) return text;
    const packed = btoa(strFromU8(deflateSync(strToU8(text), { level: 9 }), true));
    if (packed.length <= limit) return packed;
  }
  return undefined;
}

/** A text that nobody can read is one of another course. */
export function readKeptText(text: string): Stored {
  if (text === '') return {};
  try {
    const isPlain = text.startsWith('{');
    return recordIn(JSON.parse(isPlain ? text : strFromU8(inflateSync(strToU8(atob(text), true)))));
  } catch (failure) {
    console.warn('[course]', failure);
    return {};
  }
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
