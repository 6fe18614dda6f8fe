import type { Stored } from '@dovrane/engines/lessons/kinds/members.ts';
import { keptText, readKeptText } from '../keptText.ts';
import type { CourseState, Platform } from '../platform.ts';
import { findScormApi, type ScormApi, type ScormVersion } from './scormApi.ts';

/** Nothing when no platform is there, or when it keeps nothing. */
export async function openScorm(page: object, version: ScormVersion): Promise<Platform | null> {
  const api = findScormApi(page, version);
  if (!api?.begin()) return null;
  return OPEN[version](api, await readKeptText(api.read('cmi.suspend_data')));
}

const OPEN = {
  scorm12(api: ScormApi, before: Stored): Platform {
    const began = Date.now();
    const mastery = numberIn(api.read('cmi.student_data.mastery_score'));
    let earned = numberIn(api.read('cmi.core.score.raw'));
    const least = earned ?? 0;
    const placeOf = answerPlaces(api);
    // Else platforms take whoever leaves for somebody who has finished.
    if (['', 'not attempted'].includes(api.read('cmi.core.lesson_status')))
      api.write({ 'cmi.core.lesson_status': 'incomplete' });
    const keep = (state: CourseState) => {
      api.write({
        'cmi.core.lesson_location': within(255, state.lastLocation),
        ...kept(state, 4096),
      });
      api.keep();
    };
    return {
      learnerId: api.read('cmi.core.student_id'),
      learnerName: spokenName(api.read('cmi.core.student_name')),
      state: stateIn(before, api.read('cmi.core.lesson_location')),
      answer(id, result, response) {
        const { place, isNew } = placeOf(id);
        api.write({
          ...(isNew && { [`${place}.id`]: identifierOf(id), [`${place}.type`]: 'fill-in' }),
          [`${place}.time`]: new Date().toTimeString().slice(0, 8),
          [`${place}.student_response`]: response.slice(0, 255),
          [`${place}.result`]: result === 'correct' ? result : 'wrong',
        });
      },
      score({ scaled }) {
        // A later visit lowers no score.
        earned = Math.max(rounded(scaled * 100), least);
        api.write({
          'cmi.core.score.min': 0,
          'cmi.core.score.max': 100,
          'cmi.core.score.raw': earned,
        });
      },
      completed() {
        // With a score to reach, whoever has left questions open is not through.
        if (mastery !== undefined && earned === undefined) return;
        const hasPassed = (earned ?? 0) >= (mastery ?? 0) ? 'passed' : 'failed';
        api.write({ 'cmi.core.lesson_status': mastery === undefined ? 'completed' : hasPassed });
      },
      keep,
      end(state) {
        const seconds = secondsSince(began);
        const clock = [seconds / 3600, (seconds / 60) % 60, seconds % 60]
          .map((part, at) => `${Math.floor(part)}`.padStart(at === 0 ? 4 : 2, '0'))
          .join(':');
        api.write({ 'cmi.core.session_time': clock, 'cmi.core.exit': 'suspend' });
        keep(state);
        api.end();
      },
    };
  },

  scorm2004(api: ScormApi, before: Stored): Platform {
    const began = Date.now();
    const toPass = numberIn(api.read('cmi.scaled_passing_score'));
    let earned = numberIn(api.read('cmi.score.scaled'));
    const least = earned ?? 0;
    const count = Number(api.read('cmi.interactions._count')) || 0;
    const ids = Array.from({ length: count }, (_, at) => api.read(`cmi.interactions.${at}.id`));
    const placeOf = answerPlaces(api, ids);
    if (api.read('cmi.completion_status') !== 'completed')
      api.write({ 'cmi.completion_status': 'incomplete' });
    const keep = (state: CourseState) => {
      api.write({
        'cmi.location': within(1000, state.lastLocation),
        ...(state.progress !== undefined && { 'cmi.progress_measure': rounded(state.progress) }),
        ...kept(state, 64_000),
      });
      api.keep();
    };
    return {
      learnerId: api.read('cmi.learner_id'),
      learnerName: spokenName(api.read('cmi.learner_name')),
      state: stateIn(before, api.read('cmi.location')),
      answer(id, result, response) {
        const { place, isNew } = placeOf(id);
        api.write({
          ...(isNew && { [`${place}.id`]: identifierOf(id), [`${place}.type`]: 'other' }),
          // Strict platforms take a zone only after parts of a second.
          [`${place}.timestamp`]: `${new Date().toISOString().slice(0, 19)}.0Z`,
          [`${place}.learner_response`]: response.slice(0, 4000),
          [`${place}.result`]: result,
        });
      },
      score({ scaled, min, max }) {
        earned = Math.max(rounded(scaled), least);
        api.write({
          'cmi.score.min': min,
          'cmi.score.max': max,
          'cmi.score.raw': rounded(min + earned * (max - min)),
          'cmi.score.scaled': earned,
        });
      },
      completed() {
        api.write({ 'cmi.completion_status': 'completed' });
        if (toPass === undefined || earned === undefined) return;
        api.write({ 'cmi.success_status': earned >= toPass ? 'passed' : 'failed' });
      },
      keep,
      end(state) {
        api.write({ 'cmi.session_time': `PT${secondsSince(began)}S`, 'cmi.exit': 'suspend' });
        keep(state);
        api.end();
      },
    };
  },
};

const numberIn = (text: string) =>
  text.trim() === '' || Number.isNaN(Number(text)) ? undefined : Number(text);
const rounded = (value: number) => Math.round(value * 10_000) / 10_000;
const secondsSince = (began: number) => Math.round((Date.now() - began) / 1000);
/** Cut off, it would name another place. */
const within = (limit: number, text = '') => (text.length <= limit ? text : '');
const identifierOf = (id: string) => encodeURIComponent(id).slice(-250);

/** Platforms call people "Lovelace, Ada". */
const spokenName = (name: string) =>
  name.replace(/^\{lang=[^}]*\}/, '').replace(/^([^,]+),\s*([^,]+)$/, '$2 $1');

/** An answer that is given again takes the place of the one before. */
function answerPlaces(api: ScormApi, ids: readonly string[] = []) {
  const known = new Map(ids.map((id, at) => [id, at]));
  return (id: string) => {
    const identifier = identifierOf(id);
    const before = known.get(identifier);
    const at = before ?? (Number(api.read('cmi.interactions._count')) || 0);
    known.set(identifier, at);
    return { place: `cmi.interactions.${at}`, isNew: before === undefined };
  };
}

/** Progress as well, for which the older version has no place. */
function kept({ progress, lessonState }: CourseState, limit: number): Record<string, string> {
  const text = keptText({ progress, lessonState }, limit);
  if (text === undefined) console.warn('[course] too long to be kept');
  return text === undefined ? {} : { 'cmi.suspend_data': text };
}

const stateIn = ({ progress, lessonState }: Stored, location: string): CourseState => ({
  progress: typeof progress === 'number' ? progress : undefined,
  lastLocation: location || undefined,
  lessonState,
});
