import { page } from '$app/state';
import { SvelteSet } from 'svelte/reactivity';
import { openArtifactOf } from '#lib/artifacts/openArtifacts.svelte.ts';
import { openDeck } from '#lib/artifacts/openDeck.svelte.ts';
import { bareArtifactId } from '#lib/bridge/wire/identifiers.ts';
import { threadIdOf } from '#lib/core/routes/threads.ts';
import { workshopViewOf } from '../workshop/workshopScope.svelte.ts';
import type { WorkshopView } from '../workshop/workshopAmbient.ts';

/** What the next words are about: the artefact that stands beside the conversation. */
export interface BesideArtifact {
  id: string;
  title: string;
  /** The conversation neither made it nor had it before: it comes along with the next words. */
  comesAlong: boolean;
  /** Where the person is in it, when it is a deck. */
  deck?: WorkshopView;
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
  const deck = openDeck();
  return {
    id,
    title: record.title,
    comesAlong: !record.ofThread && !brought.has(keyOf(threadId, id)),
    ...(deck?.artifactId === id && { deck: workshopViewOf(deck) }),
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
