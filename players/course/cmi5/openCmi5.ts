import { listIn, recordIn, type Stored } from '@dovrane/engines/lessons/kinds/members.ts';
import { keptText, readKeptText } from '../keptText.ts';
import type { CourseState, Platform } from '../platform.ts';
import { keepSession, readSession } from './launchSession.ts';
import { Outcome } from './outcome.ts';
import { recordStore, type CourseLaunch, type RecordStore } from './recordStore.ts';
import { StatementQueue } from './statementQueue.ts';
import { courseStatements } from './statements.ts';
import { INTERACTION, verbOf, type XapiClient } from './xapiClient.ts';
import { readXapiLaunch } from './xapiLaunch.ts';

/** Under this name the course keeps its own state, beside that of the platform. */
const STATE = 'dovrane.course';
/** So much still leaves a page that closes, together with its last words. */
const STATE_LIMIT = 40_000;
/** The share of the points with which somebody passes where the platform asks for none. */
const PASSED = 0.8;

/**
 * Nothing when no platform has launched the page. Rejects when its record store can't be reached; `onRefused` hears when that
 * takes nothing more.
 */
export async function openCmi5(
  onRefused: () => void,
): Promise<{ platform: Platform; client: XapiClient } | null> {
  const launch = readCourseLaunch();
  if (!launch) return null;
  const session = await readSession(launch.fetch);
  const store = recordStore(launch, session.token);
  const [launchData, kept] = await Promise.all([
    store.readState('LMS.LaunchData'),
    store.readState(STATE),
    // Platforms insist on this question.
    store.readPreferences(),
  ]);
  const data = recordIn(JSON.parse(launchData || 'null'));
  const statements = courseStatements(launch, data);
  if (!session.hasBegun) {
    const { ok, status } = await store.tell([statements.defined('initialized')]);
    if (!ok) throw new Error(`The record store refuses the course: ${status}`);
    keepSession(launch.fetch, { ...session, hasBegun: true });
  }
  const before = await readKeptText(kept);
  return launched({ launch, data, store, statements, kept: before }, onRefused);
}

interface Launched {
  launch: CourseLaunch;
  data: Stored;
  store: RecordStore;
  statements: ReturnType<typeof courseStatements>;
  kept: Stored;
}

function launched({ launch, data, store, statements, kept }: Launched, onRefused: () => void) {
  let isPlayerTelling = false;
  /** Whoever looks around, or looks back, is not judged. */
  const isJudged = !['Browse', 'Review'].includes(String(data['launchMode']));
  const queue = new StatementQueue(store, onRefused);
  const outcome = new Outcome(listIn(kept['told']), data['masteryScore'], (verb, score) => {
    if (isJudged) void queue.tell(statements.defined(verb, score));
  });
  const write = stateWriter(store);
  const stored = (state: CourseState) => ({ ...state, told: outcome.toldVerbs });

  const client: XapiClient = {
    ready: Promise.resolve(true),
    launch: { activityId: launch.activityId },
    takeOver() {
      isPlayerTelling = true;
    },
    sendAllowed: async (statement) => isJudged && queue.tell(statements.allowed(statement)),
    reportCompletion: () => outcome.complete(),
    reportScore: (score, { passed }) => outcome.judge(score, passed),
  };
  const { name } = launch.actor;
  const platform: Platform = {
    learnerId: JSON.stringify(launch.actor),
    learnerName: typeof name === 'string' ? name : '',
    state: stateIn(kept),
    answer(id, result, response) {
      if (isPlayerTelling) return;
      const object = { id: `${launch.activityId}/${encodeURIComponent(id)}`, ...ANSWERED };
      const success = result === 'correct';
      void client.sendAllowed({ verb: verbOf('answered'), object, result: { success, response } });
    },
    score(score) {
      if (!isPlayerTelling) outcome.judge(score, score.scaled >= PASSED);
    },
    completed() {
      if (!isPlayerTelling) outcome.complete();
    },
    keep: (state) => void write(stored(state)),
    end(state) {
      outcome.leave();
      const last = [...queue.takeRest(), statements.defined('terminated')];
      void write(stored(state));
      store.tell(last).catch((failure: unknown) => console.warn('[course]', failure));
    },
    returnAddress: webAddress(data['returnURL']),
  };
  return { platform, client };
}

const ANSWERED = { objectType: 'Activity', definition: INTERACTION };

/** The latest state wins, also over one that is still on its way. */
function stateWriter(store: RecordStore) {
  let writing = new AbortController();
  return async (state: CourseState) => {
    writing.abort();
    writing = new AbortController();
    const { signal } = writing;
    const text = keptText(state, STATE_LIMIT);
    if (text === undefined) return console.warn('[course] too long to be kept');
    try {
      const { ok, status } = await store.writeState(STATE, text, signal);
      if (!ok) console.warn('[course] not kept:', status);
    } catch (failure) {
      if (!signal.aborted) console.warn('[course]', failure);
    }
  };
}

function readCourseLaunch(): CourseLaunch | null {
  const launch = readXapiLaunch();
  const address = launch && new URLSearchParams(window.location.search).get('fetch');
  if (!launch?.registration || !launch.activityId || !address) return null;
  const { registration, activityId } = launch;
  return { ...launch, registration, activityId, fetch: address };
}

const stateIn = ({ progress, lastLocation, lessonState }: Stored): CourseState => ({
  progress: typeof progress === 'number' ? progress : undefined,
  lastLocation: typeof lastLocation === 'string' ? lastLocation : undefined,
  lessonState,
});

/** Whoever writes the link to a course must not have scripts run in it. */
const webAddress = (address: unknown) =>
  typeof address === 'string' && /^https?:/i.test(address) ? address : undefined;
