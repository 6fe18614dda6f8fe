export const activityHref = () => '/activity';
export const approvalsHref = () => '/activity/approvals';
export const impactHref = (impactId: string) => `/activity/impacts/${encodeURIComponent(impactId)}`;

/** The items of the activity list that belong to mail. */
export const ACTIVITY_MAIL_KINDS = ['mail', 'mail_draft', 'mail_moved', 'synthesis'] as const;
