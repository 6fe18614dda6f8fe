export const settingsHref = (section: string) => `/settings/${encodeURIComponent(section)}`;

/** The groups of learners. */
export const groupsHref = () => '/groups';

export const supportHref = () => '/support';
