import { redirectToArtifact } from '#lib/artifacts/redirectToArtifact.ts';

export const load = redirectToArtifact;
