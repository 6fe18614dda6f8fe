import { withQuery } from './address.ts';

export const libraryHref = () => '/library';
export const artifactHref = (artifactId: string) => `/artifact/${encodeURIComponent(artifactId)}`;
/** Opens it in an editor, also when that makes something else of it, as a graphic of a photograph. */
export const editArtifactHref = (artifactId: string) =>
  withQuery(artifactHref(artifactId), { [EDIT]: 'true' });
export const EDIT = 'edit';
/** The page of an artefact that is a deck. */
export const slidesHref = (artifactId: string) => `/slides/${encodeURIComponent(artifactId)}`;

/** `scope` names one of the places that can be searched by themselves. */
export const librarySearchHref = (q: string, scope?: string | null) =>
  withQuery('/library/search', { q, in: scope });

export const myArtifactsHref = () => '/library/mine';
export const libraryFolderHref = (folderId: string) =>
  withQuery(myArtifactsHref(), { folder: folderId });
export const trashHref = () => '/library/trash';

export const sharedByMeHref = () => '/library/shared-by-me';
export const sharedWithMeHref = () => '/library/shared';
export const sharedFolderHref = (folderId: string) =>
  `${sharedWithMeHref()}/${encodeURIComponent(folderId)}`;

/** The page of an invitation, to which its letter leads. */
export const inviteHref = (token: string) => withQuery('/invite', { token });
/** What a link shows to everybody who has it. */
export const sharedLinkHref = (code: string) => `${SHARED_LINKS}${encodeURIComponent(code)}`;
export const isSharedLinkPath = (path: string) => path.startsWith(SHARED_LINKS);
const SHARED_LINKS = '/s/';

export const oneDriveHref = () => '/library/onedrive';
export const oneDriveFolderHref = (itemId: string) =>
  `${oneDriveHref()}/${encodeURIComponent(itemId)}`;

export const m365SitesHref = () => '/library/sites';
export const m365SiteHref = (siteId: string) => `${m365SitesHref()}/${encodeURIComponent(siteId)}`;
export const m365DriveHref = (
  siteId: string,
  driveId: string,
  { folder }: { folder?: string | null } = {},
) => withQuery(`${m365SiteHref(siteId)}/${encodeURIComponent(driveId)}`, { folder });

export const MICROSOFT_FILE_PATH = '/auth/connections/file';
/** Leads on to a file where it lies, in the person's OneDrive or in a site. */
export const microsoftFileHref = (itemId: string, siteId: string | null) =>
  withQuery(MICROSOFT_FILE_PATH, { item: itemId, site: siteId });
