import { page } from '$app/state';
import { SvelteSet } from 'svelte/reactivity';
import { openArtifactOf } from '#lib/artifacts/openArtifacts.svelte.ts';
import { bareArtifactId } from '#lib/bridge/wire/identifiers.ts';
import { threadIdOf } from '#lib/core/routes/threads.ts';

/** What the next words are about: the artefact that stands beside the conversation. */
export interface BesideArtifact {
  id: string;
  title: string;
  /** The conversation neither made it nor had it before: it comes along with the next words. */
  comesAlong: boolean;
}

const brought = new SvelteSet<string>();
const dropped = new SvelteSet<string>();
const keyOf = (threadId: string, id: string) => `${threadId} ${id}`;

/** Undefined where none stands there, and for one that the person does not want to bring. */
export function besideArtifact(threadId: string): BesideArtifact | undefined {
  const { artifactId } = page.params;
  if (!artifactId || threadIdOf(page.url) !== threadId) return undefined;
  const id = bareArtifactId(artifactId);
  const record = openArtifactOf(id)?.record;
  if (!record || dropped.has(keyOf(threadId, id))) return undefined;
  return {
    id,
    title: record.title,
    comesAlong: !record.ofThread && !brought.has(keyOf(threadId, id)),
  };
}

/** It has come along. */
export function noteBrought(threadId: string, id: string): void {
  brought.add(keyOf(threadId, id));
}

/** The person keeps it out of the conversation. */
export function dropArtifact(threadId: string, id: string): void {
  dropped.add(keyOf(threadId, id));
}
