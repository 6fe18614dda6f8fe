import * as v from 'valibot';
import { jsonIn } from '#lib/core/jsonIn.ts';
import type { SseFrame } from './frames.ts';
import {
  DEP_AGENT_SETTINGS,
  DEP_LIBRARY,
  DEP_MEMORY_SETTINGS,
  DEP_NOTIFICATION_PREFS,
  DEP_PROJECTS,
  DEP_PUSH_DEVICES,
  DEP_RUNS_RUNNING,
  DEP_SETTINGS,
  DEP_SITES,
  DEP_THREAD_LISTS,
  depAgentSteps,
  depArtifact,
  depProject,
  depProjectFiles,
  depSite,
  depThreadAgents,
  depThreadDetails,
  depThreadReminders,
  depThreadSites,
  type LoadKey,
} from '#lib/core/loadKeys.ts';

const id = v.pipe(v.string(), v.minLength(1));
const ofThread = { threadId: id };

const settingsGroup = v.picklist(['profile', 'memory', 'agents', 'notifications', 'push']);
/** What a `settings.changed` is about; one that does not say so is about everything. */
export type SettingsGroup = v.InferOutput<typeof settingsGroup>;

const liveEvent = v.variant('type', [
  /** The stream is connected; `tells` lists the types that it will tell. */
  v.object({ type: v.literal('live.ready'), tells: v.array(v.string()), at: v.string() }),
  /** Events were missed that cannot be told any more: everything is read anew. */
  v.object({ type: v.literal('resync') }),
  v.object({ type: v.literal('thread.message'), ...ofThread }),
  v.object({ type: v.literal('thread.run'), ...ofThread, runId: id }),
  v.object({ type: v.literal('thread.withheld'), ...ofThread }),
  v.object({ type: v.literal('thread.changed'), threadId: v.optional(id) }),
  v.object({
    type: v.literal('thread.updated'),
    ...ofThread,
    state: v.picklist(['resting', 'running', 'waiting']),
    lastActivityAt: v.string(),
    awaitingSince: v.nullish(v.string(), null),
  }),
  v.object({ type: v.literal('thread.menu') }),
  v.looseObject({
    type: v.literal('thread.agent'),
    threadId: v.optional(id),
    jobId: id,
    at: v.string(),
  }),
  v.object({ type: v.literal('project.changed'), projectId: v.optional(id) }),
  v.object({ type: v.literal('artifact.changed'), artifactId: id }),
  v.object({ type: v.literal('site.changed'), siteId: id, threadId: v.optional(id) }),
  v.object({ type: v.literal('device.changed') }),
  v.object({ type: v.literal('device.presence') }),
  v.looseObject({ type: v.literal('notification.created') }),
  /** How many notices are on their way, and how many could not be delivered. */
  v.object({
    type: v.literal('notification.status'),
    pending: v.optional(v.number()),
    failed: v.optional(v.number()),
  }),
  v.object({
    type: v.literal('settings.changed'),
    about: v.fallback(v.optional(settingsGroup), undefined),
  }),
]);

/** Something that happened in the person's account, told to all their open pages. */
export type LiveEvent = v.InferOutput<typeof liveEvent>;
export type LiveEventType = LiveEvent['type'];
export type LiveEventOf<Type extends LiveEventType> = Extract<LiveEvent, { type: Type }>;

/** Checks what came from outside; null for a type that this client does not know, or a broken one. */
export function readLiveEvent(value: unknown): LiveEvent | null {
  const read = v.safeParse(liveEvent, value);
  return read.success ? read.output : null;
}

export function liveEventOfFrame({ event, data }: SseFrame): LiveEvent | null {
  const members = jsonIn(data ?? '{}');
  // A frame that holds something else is counted as ignored by the caller.
  return typeof members === 'object' ? readLiveEvent({ ...members, type: event }) : null;
}

/**
 * Which page loads an event makes stale. This is the one place that says so: a page declares the
 * keys of what it shows and never lists events.
 */
export function staleKeysOf(event: LiveEvent): readonly LoadKey[] | 'all' {
  switch (event.type) {
    case 'resync':
      return 'all';
    case 'thread.message':
      return keysOf(event.threadId, depThreadDetails, depThreadReminders);
    case 'thread.run':
      return [DEP_RUNS_RUNNING, ...keysOf(event.threadId, depThreadDetails)];
    case 'thread.withheld':
    case 'thread.changed':
      return [DEP_THREAD_LISTS, ...keysOf(event.threadId, depThreadDetails)];
    case 'thread.updated':
      return [DEP_THREAD_LISTS, DEP_RUNS_RUNNING, ...keysOf(event.threadId, depThreadReminders)];
    case 'thread.menu':
      return [DEP_THREAD_LISTS];
    case 'thread.agent':
      return [depAgentSteps(event.jobId), ...keysOf(event.threadId, depThreadAgents)];
    case 'project.changed':
      return [DEP_PROJECTS, ...keysOf(event.projectId, depProject, depProjectFiles)];
    case 'artifact.changed':
      return [DEP_LIBRARY, depArtifact(event.artifactId)];
    case 'site.changed':
      return [DEP_SITES, depSite(event.siteId), ...keysOf(event.threadId, depThreadSites)];
    case 'settings.changed':
      return event.about ? [SETTINGS_KEYS[event.about]] : Object.values(SETTINGS_KEYS);
    case 'live.ready':
    case 'device.changed':
    case 'device.presence':
    case 'notification.created':
    case 'notification.status':
      return [];
  }
}

const SETTINGS_KEYS: Record<SettingsGroup, LoadKey> = {
  profile: DEP_SETTINGS,
  memory: DEP_MEMORY_SETTINGS,
  agents: DEP_AGENT_SETTINGS,
  notifications: DEP_NOTIFICATION_PREFS,
  push: DEP_PUSH_DEVICES,
};

/** An event may leave out what it is about; it then touches only the lists. */
function keysOf(about: string | undefined, ...keys: ((id: string) => LoadKey)[]): LoadKey[] {
  return about === undefined ? [] : keys.map((key) => key(about));
}
