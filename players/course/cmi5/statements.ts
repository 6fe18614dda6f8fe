import { recordIn, type Stored } from '@dovrane/engines/lessons/kinds/members.ts';
import type { CourseScore } from '../platform.ts';
import type { CourseLaunch } from './recordStore.ts';
import { uuidV7 } from './uuidV7.ts';
import { verbOf, type AllowedStatement } from './xapiClient.ts';

const RULES = 'https://w3id.org/xapi/cmi5/context';
const OWN = { id: `${RULES}/categories/cmi5` };
const JUDGED = { id: `${RULES}/categories/moveon` };

type Verb = 'initialized' | 'completed' | 'passed' | 'failed' | 'terminated';

/** What a course says of itself, and of single answers, in the form of its launch. */
export function courseStatements(launch: CourseLaunch, data: Stored) {
  const { actor, registration, activityId } = launch;
  const template = recordIn(data['contextTemplate']);
  const mastery = data['masteryScore'];
  const began = Date.now();

  /** What the platform has written there stands. */
  function contextWith(categories: readonly { id: string }[], more: Stored) {
    const activities = recordIn(template['contextActivities']);
    const known = [activities['category'] ?? []].flat();
    const category = [...known.filter((one) => recordIn(one)['id'] !== OWN.id), ...categories];
    return {
      ...more,
      ...template,
      registration,
      contextActivities: {
        ...recordIn(more['contextActivities']),
        ...activities,
        ...(category.length > 0 ? { category } : { category: undefined }),
      },
      extensions: { ...recordIn(more['extensions']), ...recordIn(template['extensions']) },
    };
  }
  const signed = () => ({ id: uuidV7(), actor, timestamp: new Date().toISOString() });

  return {
    defined(verb: Verb, score?: CourseScore) {
      const isVerdict = verb === 'passed' || verb === 'failed';
      const duration = `PT${Math.round((Date.now() - began) / 1000)}S`;
      const result = {
        duration,
        ...(verb === 'completed' && { completion: true }),
        ...(isVerdict && { success: verb === 'passed' }),
        ...(score && { score: wholeScore(score) }),
      };
      const extensions =
        isVerdict && mastery !== undefined ? { [`${RULES}/extensions/masteryscore`]: mastery } : {};
      const categories = isVerdict || verb === 'completed' ? [OWN, JUDGED] : [OWN];
      return {
        ...signed(),
        verb: verbOf(verb),
        object: { id: activityId, objectType: 'Activity' },
        context: contextWith(categories, { extensions }),
        ...(verb !== 'initialized' && { result }),
      };
    },
    allowed: ({ verb, object, result, context }: AllowedStatement) => ({
      ...signed(),
      verb,
      object,
      result,
      context: contextWith([], recordIn(context)),
    }),
  };
}

/** Points are told only where they are whole. */
const wholeScore = ({ scaled, ...points }: CourseScore) =>
  Object.values(points).every(Number.isInteger) ? { scaled, ...points } : { scaled };
