import type { Component } from 'svelte';

/** Asks before the person goes elsewhere while something is not saved. */
type LeaveQuestion = Component<{ dirty: boolean }>;

/** The editor comes apart from its page: conversations open it as well, and seldom. */
export async function loadVideoPage(bringLeaveQuestion: () => Promise<{ default: LeaveQuestion }>) {
  const [{ default: VideoEditor }, { default: LeaveQuestion }] = await Promise.all([
    import('./VideoEditor.svelte'),
    bringLeaveQuestion(),
  ]);
  return { VideoEditor, LeaveQuestion };
}

export type VideoPageData = Awaited<ReturnType<typeof loadVideoPage>>;
