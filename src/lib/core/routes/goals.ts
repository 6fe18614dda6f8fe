export const goalsHref = () => '/goals';
/** The page of goals, at one of them. */
export const goalHref = (goalId: string) => `${goalsHref()}#${goalAnchor(goalId)}`;
export const goalAnchor = (goalId: string) => `goal-${goalId}`;
