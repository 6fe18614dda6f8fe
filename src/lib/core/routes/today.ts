export const todayHref = () => '/today';
