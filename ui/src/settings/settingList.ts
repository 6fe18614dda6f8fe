import { getContext, setContext } from 'svelte';

interface SettingListState {
  /** The rows have a column for the state of their setting. */
  readonly hasState: boolean;
}

const KEY = Symbol('setting-list');

export const setSettingList = (list: SettingListState) => setContext(KEY, list);

export const settingList = (): SettingListState =>
  getContext<SettingListState | undefined>(KEY) ?? { hasState: false };
