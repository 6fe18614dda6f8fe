import { trashHref } from '#lib/core/routes/library.ts';
import { TRASH_SORTS, type TrashSort } from '../listing.ts';
import { listUrlState } from '../listUrlState.ts';

/** The address of the trash: what was deleted last comes first. */
export const trashList = listUrlState<TrashSort>({
  sorts: TRASH_SORTS,
  defaultSort: 'deleted',
  ascending: ['name'],
  path: trashHref,
});
