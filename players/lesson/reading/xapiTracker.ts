import type { Lesson } from '@dovrane/engines/lessons/flow/lesson.ts';
import { xapiClient, type AllowedStatement } from '../../course/cmi5/xapiClient.ts';
import type { XapiLaunch } from '../../course/cmi5/xapiLaunch.ts';
import type { CompletionReporter } from './courseReports.ts';

export interface XapiStatement extends AllowedStatement {
  actor: XapiLaunch['actor'];
}

type Named = Pick<Lesson, 'id'>;

/** Reporters live as long as their page, which may draw its lesson more than once. */
const mirrored = new WeakSet<CompletionReporter>();

/** Tells the record store of a launch what is answered in a lesson, and how it ends. */
export class XapiTracker {
  readonly params: XapiLaunch;
  readonly lesson: Named;

  constructor(params: XapiLaunch, { lesson }: { lesson: Named }) {
    this.params = params;
    this.lesson = lesson;
  }

  get actor(): XapiLaunch['actor'] {
    return this.params.actor;
  }

  async sendStatement({ verb, object, result, context }: XapiStatement): Promise<unknown> {
    const client = xapiClient();
    if (!client || !(await client.ready)) return false;
    const activityId = client.launch?.activityId ?? this.params.activityId;
    const blockKey = /(?:^|\/)(s\d+-b\d+)$/.exec(object.id)?.[1];
    const id =
      blockKey && activityId
        ? `${activityId}/${encodeURIComponent(this.lesson.id)}/${blockKey}`
        : object.id;
    return client.sendAllowed({ verb, object: { ...object, id }, result, context });
  }

  mirrorScorm(reporter: CompletionReporter): void {
    const client = xapiClient();
    if (!client || mirrored.has(reporter)) return;
    mirrored.add(reporter);
    const { setCompletionStatus, complete } = reporter;
    reporter.setCompletionStatus = (status) => {
      setCompletionStatus.call(reporter, status);
      if (status === 'completed') client.reportCompletion();
    };
    reporter.complete = (score, maxScore, passingScore) => {
      complete.call(reporter, score, maxScore, passingScore);
      if (maxScore <= 0) return;
      const scaled = Math.min(1, Math.max(0, score / maxScore));
      const points = { scaled, raw: score, min: 0, max: maxScore };
      client.reportScore(points, { passed: score >= passingScore });
    };
  }
}
