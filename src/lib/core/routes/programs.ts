export const programsHref = () => '/programs';
export const programHref = (programId: string) => `/programs/${encodeURIComponent(programId)}`;
export const programSessionHref = (sessionId: string) =>
  `/programs/sessions/${encodeURIComponent(sessionId)}`;
