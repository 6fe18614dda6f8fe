import { goto } from '$app/navigation';
import type { ThingKind } from '#lib/area/things.ts';
import { bareArtifactId } from '#lib/bridge/wire/identifiers.ts';
import { artifactHref } from '#lib/core/routes/library.ts';
import { threadArtifactHref, threadIdOf } from '#lib/core/routes/threads.ts';

/** Where an artefact opens: beside the conversation that is shown, else on its own page. */
export const artifactPlace = {
  href: hrefHere,
  open(id) {
    const isBeside = threadIdOf(location) !== null;
    // The conversation stays as it is.
    if (isBeside) void goto(hrefHere(id), { reset: false });
    return isBeside;
  },
  absent: ['errorPage.artifactMissingTitle', 'artifactPage.notFound', 'artifacts'],
} satisfies ThingKind;

function hrefHere(id: string): string {
  const threadId = threadIdOf(location);
  return threadId === null
    ? artifactHref(bareArtifactId(id))
    : threadArtifactHref(threadId, bareArtifactId(id));
}
