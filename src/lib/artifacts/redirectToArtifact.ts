import { redirect } from '@sveltejs/kit';
import { movedAddress } from '#lib/core/routes/address.ts';
import { artifactHref } from '#lib/core/routes/library.ts';

/** The load of addresses under which artefacts were found before. */
export function redirectToArtifact({ params, url }: { params: { id: string }; url: URL }): never {
  redirect(307, movedAddress(artifactHref(params.id), url));
}
