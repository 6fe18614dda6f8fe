export const agendaHref = () => '/agenda';
