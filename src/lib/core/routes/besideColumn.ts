/** Areas whose pages stand beside a column that stays: where one page gives way to the next. */
const COLUMN_AREAS = ['/projects'];

/** Whether the column beside the page stays when one route follows the other. */
export function isBesideColumnPair(from: string | null, to: string | null): boolean {
  return COLUMN_AREAS.some((area) => isWithin(from, area) && isWithin(to, area));
}

function isWithin(route: string | null, area: string): boolean {
  return route === area || (route?.startsWith(`${area}/`) ?? false);
}
