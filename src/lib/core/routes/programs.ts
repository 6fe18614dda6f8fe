export const programsHref = () => '/programs';
/** The tab that lists sessions, and the people whom one follows. */
export const sessionsTabHref = () => `${programsHref()}?tab=sessions`;
export const programHref = (programId: string) => `/programs/${encodeURIComponent(programId)}`;
export const programSessionHref = (sessionId: string) =>
  `/programs/sessions/${encodeURIComponent(sessionId)}`;
export const programPreviewHref = (programId: string) => `${programHref(programId)}/preview`;
export const sessionInsightsHref = (sessionId: string) =>
  `${programSessionHref(sessionId)}/insights`;
/** Where a link that invites leads. */
export const joinProgramHref = (token: string) => `/programs/join/${encodeURIComponent(token)}`;
export const followHref = (shareId: string) => `/programs/follow/${encodeURIComponent(shareId)}`;
