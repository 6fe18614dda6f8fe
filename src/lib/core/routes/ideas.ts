export const ideasHref = () => '/ideas';
