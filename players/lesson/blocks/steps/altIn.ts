import { listIn, recordIn, textIn } from '@dovrane/engines/lessons/kinds/members.ts';

/** What the picture of one in a list shows: its title, unless something else was written, be it nothing. */
export function altIn(list: unknown, at: number, title: string): string {
  const { alt } = recordIn(recordIn(listIn(list)[at])['image']);
  return alt == null ? title : textIn(alt);
}
