/*
 * Puts an event of a run into one sentence. The type is looked up first among the events with a
 * fixed text, then among those whose words depend on the payload, and a type found in neither
 * gives null. The sentences about stopping share a few helpers below, which choose who is named
 * and add a reason or a note behind a dot.
 */
import type { PlainTextKey, Translate } from '#lib/core/texts/dictionary.ts';
import { listAt, numberAt, textAt, type Payload } from '#lib/bridge/runEvents/payload.ts';
import { noticedStopper, stopCauseOf, stopNoteOf, type StopAttribution } from './runEndings.ts';
import { skillLabel } from './skills.ts';

/**
 * Null means that this payload has nothing to say, although its type is known. Only the sentences
 * for a run's end read `stoppedBy`; the others may leave the parameter out.
 */
type Sentence = (payload: Payload, t: Translate, stoppedBy?: StopAttribution) => string | null;

/**
 * What an event of a run says; null for one that says nothing by itself. `stoppedBy` is who stopped
 * the event's run: see `stopCausesByRun`.
 */
export function runEventSentence(
  eventType: string,
  payload: Payload,
  t: Translate,
  stoppedBy?: StopAttribution,
): string | null {
  // The fixed texts go first, so a type listed in both maps would not reach its function in
  // `SPECIAL`.
  const key = PLAIN.get(eventType);
  if (key) return t(key);
  // An unlisted type has no function to call, and the optional call then yields undefined, which
  // becomes null.
  return SPECIAL.get(eventType)?.(payload, t, stoppedBy) ?? null;
}

/**
 * These sentences take no values from the payload, which is why a key is enough. Several types may
 * share one text: a pinned snapshot of wording such as `artifactUpdated` serves both an update and
 * a snapshot.
 */
const PLAIN = new Map<string, PlainTextKey>([
  ['run.started', 'runChain.event.runStarted'],
  ['run.completed', 'runChain.event.runFinished'],
  ['run.resumed', 'runChain.event.runResumed'],
  ['run.resumed_from_suspension', 'runChain.event.runResumedAfterAnswer'],
  ['memory.created', 'runChain.event.memoryCreated'],
  ['memory.auto_extracted', 'runChain.event.memoryCreated'],
  ['memory.updated', 'runChain.event.memoryUpdated'],
  ['memory.removed', 'runChain.event.memoryRemoved'],
  ['memory.project_cascade_deleted', 'runChain.event.memoriesOfProjectRemoved'],
  ['memory.hydrate_set_aside', 'runChain.event.memorySetAside'],
  ['memory.fold_completed', 'runChain.event.memoryCompacted'],
  ['memory.compaction_completed', 'runChain.event.memoryCompacted'],
  ['memory.compaction_failed', 'runChain.event.memoryCompactionFailed'],
  ['injection.received', 'runChain.event.messageReceived'],
  ['injection.acknowledged', 'runChain.event.messageRead'],
  ['injection.prioritized', 'runChain.event.messageFirst'],
  ['injection.routed', 'runChain.event.messagePassedOn'],
  ['say.read', 'runChain.event.messageRead'],
  ['plan.approved', 'runChain.event.planApproved'],
  ['plan.rejected', 'runChain.event.planRejected'],
  ['replan.completed', 'runChain.event.replanCompleted'],
  ['planner.final_sent_back', 'runChain.event.answerSentBack'],
  ['planner.fact_check', 'runChain.event.factCheck'],
  ['task.launched', 'runChain.event.taskLaunched'],
  ['task.notification_ready', 'runChain.event.taskReady'],
  ['agent.message_sent', 'runChain.event.agentMessaged'],
  ['stuck', 'runChain.event.stuck'],
  ['artifact.created', 'runChain.event.artifactCreated'],
  ['artifact.opened', 'runChain.event.artifactOpened'],
  ['artifact.updated', 'runChain.event.artifactUpdated'],
  ['artifact.snapshot', 'runChain.event.artifactUpdated'],
  ['artifact.restored', 'runChain.event.artifactRestored'],
  ['artifact.deleted', 'runChain.event.artifactDeleted'],
  ['artifact.pinned', 'runChain.event.artifactPinned'],
  ['artifact.unpinned', 'runChain.event.artifactUnpinned'],
  ['artifact.writing.ended', 'runChain.event.artifactWritten'],
  ['artifact.writing.failed', 'runChain.event.artifactNotWritten'],
  ['tool.result_truncated', 'runChain.event.resultTruncated'],
  ['interrupt.requested', 'runChain.event.questionAsked'],
  ['interrupt.resolved', 'runChain.event.questionAnswered'],
  ['step.node_parallel_failure', 'runChain.event.parallelStepFailed'],
  ['effect.delivered', 'runChain.event.effectDelivered'],
  ['exception.caught', 'runChain.event.exceptionCaught'],
  ['llm.stream_stalled', 'runChain.event.modelStalled'],
  ['media_job.queued', 'runChain.event.mediaQueued'],
  ['media_job.started', 'runChain.event.mediaStarted'],
  ['media_job.ended', 'runChain.event.mediaEnded'],
]);

/**
 * Functions for events whose sentence needs values, a detail or a choice between texts. The named
 * ones are function declarations further down, which are hoisted and so can be used here already.
 */
const SPECIAL = new Map<string, Sentence>([
  [
    'artifact.delivery_pending',
    (payload, t) => {
      // A version that is missing, or is the string '3' instead of a number, counts as 0 and leads
      // to the text that names no version.
      const v = numberAt(payload, 'version') ?? 0;
      return v > 0
        ? t('runChain.event.artifactDeliveryPending', { v })
        : t('runChain.event.artifactDeliveryPendingAny');
    },
  ],
  [
    'replan.triggered',
    (payload, t) => {
      // Without a count above 0 the plain text is used, so that nobody reads of zero new messages.
      const n = numberAt(payload, 'newMessageCount') ?? 0;
      return n > 0 ? t('runChain.event.replanTriggered', { n }) : t('runChain.event.replanned');
    },
  ],
  [
    'plan.preview',
    (payload, t) => {
      // Two nodes and the summary "Tides" give "Made a plan of 2 steps · Tides"; without nodes and
      // summary it is just "Made a plan".
      const n = listAt(payload, 'nodes').length;
      const plan = n > 0 ? t('runChain.event.planPreview', { n }) : t('runChain.event.plan');
      return withDetail(plan, textAt(payload, 'planSummary'));
    },
  ],
  [
    'step.parallel_fanout',
    (payload, t) => {
      // The ids come from an unchecked payload, and `skillLabel` lowercases its argument, so
      // anything but a string has to be dropped first.
      const skills = listAt(payload, 'skillIds').filter((id) => typeof id === 'string');
      // A count in the payload wins over the number of ids: with a count of 3 and two ids, the
      // sentence says 3 and names two. Without a count the remaining ids are counted.
      const n = numberAt(payload, 'count') ?? skills.length;
      const labels = skills.map((id) => skillLabel(id, t)).join(', ');
      return withDetail(t('runChain.event.parallelFanout', { n }), labels);
    },
  ],
  [
    'planner.parallel_downgraded',
    (payload, t) => {
      const id = textAt(payload, 'selectedSkillId');
      // A missing or empty id passes through as it is, and `withDetail` then adds nothing.
      return withDetail(t('runChain.event.parallelDowngraded'), id && skillLabel(id, t));
    },
  ],
  [
    'step.batch_started',
    (payload, t) => t('runChain.event.batchStarted', { n: listAt(payload, 'nodeIds').length }),
  ],
  [
    'step.batch_completed',
    (payload, t) => t('runChain.event.batchCompleted', { n: listAt(payload, 'results').length }),
  ],
  [
    'side_question.answered',
    (payload, t) =>
      withDetail(t('runChain.event.sideQuestionAnswered'), textAt(payload, 'question')),
  ],
  [
    'side_question.failed',
    (payload, t) => withDetail(t('runChain.event.sideQuestionFailed'), textAt(payload, 'question')),
  ],
  ['notification.info', notificationSentence],
  [
    'run.canceled',
    (payload, t, stoppedBy) =>
      withDetail(endingSentence(stopCauseOf(payload) ?? stoppedBy, t), stopNoteOf(payload)),
  ],
  ['stop.requested', stopRequestSentence],
  ['run.stop_requested', stopRequestSentence],
  [
    'stop.completed',
    (payload, t, stoppedBy) =>
      payload['outcome'] === 'finished'
        ? t('runChain.event.runFinished')
        : endingSentence(stopCauseOf(payload) ?? stoppedBy, t),
  ],
]);

/**
 * Says that a stop was asked for, then why, then the note: a deadline with the note "x" reads
 * "Asked to stop · time was up · x". Only two causes have words here; for the others the reason is
 * '' and is skipped. Who stopped the run is not named.
 */
function stopRequestSentence(payload: Payload, t: Translate): string {
  const cause = stopCauseOf(payload);
  const why = cause === 'deadline' || cause === 'turn_ended' ? t(`runChain.cause.${cause}`) : '';
  return withDetail(withDetail(t('runChain.event.stopRequested'), why), stopNoteOf(payload));
}

/**
 * Names only the person and the parent agent. Any other cause, such as a deadline, and an unknown
 * one share the neutral "Stopped". The second name of the person's cause has to be resolved by
 * `stopCauseOf` before it gets here.
 */
function endingSentence(stoppedBy: StopAttribution | undefined, t: Translate): string {
  if (stoppedBy === 'person') return t('runChain.event.runStoppedByYou');
  if (stoppedBy === 'parent') return t('runChain.event.runStoppedByParent');
  return t('runChain.event.runStopped');
}

/** A notification of a kind without a text of its own brings its words along. */
function notificationSentence(payload: Payload, t: Translate): string | null {
  const { kind } = payload;
  if (kind === 'run_stopped') {
    // The payload's cause goes first. The fallback answers "person" for everything but a parent,
    // so a notice without a cause still names someone.
    const cause = stopCauseOf(payload) ?? noticedStopper(payload);
    return withDetail(endingSentence(cause, t), stopNoteOf(payload));
  }
  if (kind === 'storage_full') return t('runChain.notice.storageFull');
  // Without a message there are no words, and the notification is left out as null.
  return textAt(payload, 'message') ?? null;
}

/**
 * Appends the detail only if there is some; undefined and '' leave the sentence without a dangling
 * dot.
 */
function withDetail(sentence: string, detail: string | undefined): string {
  return detail ? `${sentence} · ${detail}` : sentence;
}
