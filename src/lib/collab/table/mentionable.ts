import { foldDiacritics, type Person } from '@dovrane/ui';
import { getBridge } from '#lib/bridge/access/getBridge.ts';
import { SHARED_TABLE } from '#lib/bridge/wire/sharedTable.ts';

/** Whom somebody at the table can mention: all others who sign in at this service. */
export async function mentionable(meId: string, query = ''): Promise<Person[]> {
  const answer = await getBridge().invoke('access:members', {
    targetType: 'artifact',
    targetId: SHARED_TABLE.id,
  });
  if (!answer.ok) return [];
  const typed = foldDiacritics(query);
  return answer.data.filter(({ id, name }) => id !== meId && foldDiacritics(name).includes(typed));
}
