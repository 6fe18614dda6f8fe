import { tick } from 'svelte';
import { getBridge } from '#lib/bridge/access/getBridge.ts';
import { HowListEdit, type HowListOptions } from './howListEdit.svelte.ts';

/** The list that is open on the page: there is one at most. */
export const openHowList = $state<{ id: string | null }>({ id: null });

/** With the id of the form to which its fields belong, wherever they stand. */
export type HowList = HowListEdit & { readonly id: string };

export function createHowListEdit(
  id: string,
  options: Pick<HowListOptions, 'onSaved' | 'writeFocus'>,
): HowList {
  const edit = new HowListEdit({
    ...options,
    async writeHow(itemId, planned) {
      const answer = await getBridge().invoke('goalTracks:updateItem', { itemId, planned });
      return answer.ok ? answer.data : null;
    },
    onOpened() {
      openHowList.id = id;
      void focusOn(`input[form="${id}"]`);
    },
    onClosed() {
      if (openHowList.id === id) openHowList.id = null;
      void focusOn(`[id="${id}-open"]`);
    },
  });
  return Object.assign(edit, { id });
}

async function focusOn(selector: string) {
  await tick();
  document.querySelector<HTMLElement>(selector)?.focus();
}
