import { goto } from '$app/navigation';
import { toast } from '@dovrane/ui';
import { getBridge } from '#lib/bridge/access/getBridge.ts';
import { failureText } from '#lib/bridge/failures/failureText.ts';
import { bareArtifactId } from '#lib/bridge/wire/identifiers.ts';
import { artifactHref } from '#lib/core/routes/library.ts';

/** Opens the deck in which a presentation that is a file is edited, in the place where that stands. */
export async function editPresentation(artifactId: string): Promise<void> {
  const file = bareArtifactId(artifactId);
  try {
    const { id } = await getBridge().invoke('presentation:edit', { artifactId: file });
    const { pathname } = location;
    await goto(pathname.includes(file) ? pathname.replace(file, id) : artifactHref(id));
  } catch (failure) {
    toast(failureText(failure), 'bad');
  }
}
