/** Events that become a line of their own in the feed, or tell of a failure there. */
const SHOWN: ReadonlySet<string> = new Set([
  'artifact.delivery_pending',
  'exception.caught',
  'media_job.ended',
  'memory.created',
  'memory.removed',
  'memory.updated',
  'notification.info',
  'plan.approved',
  'plan.rejected',
  'replan.triggered',
  'run.canceled',
  'run.failed',
  'side_question.answered',
  'side_question.failed',
  'step.update',
  'stuck',
  'tool.call_failed',
  'workspace.snapshot_conflict',
]);

export function isShownEvent(eventType: string): boolean {
  return SHOWN.has(eventType);
}
