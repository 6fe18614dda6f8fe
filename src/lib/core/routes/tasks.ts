export const schedulerHref = () => '/scheduler';
export const tasksHref = () => '/scheduler/tasks';
export const taskExamplesHref = () => '/scheduler/examples';
