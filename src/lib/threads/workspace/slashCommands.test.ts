/*
 * Checks, with one joined command, what a slash command leaves in the composer and in the thread's
 * notice, and which texts count as commands.
 */
import { expect, it, vi } from 'vitest';
import { joinCommands } from '../composerCommands.ts';
import { ComposerDrafts } from '../composer/composerDrafts.ts';
import { bridgeDrafts } from '../drafts/bridgeDrafts.ts';
import { createDraftStore } from '../drafts/draftStore.ts';
import { OpenThread } from './openThread.svelte.ts';
import { isCommand, runSlashCommand } from './slashCommands.ts';
import { noticeOfThread } from './threadNotices.ts';

it('follows a command of any area, and gives the words back when that fails', async () => {
  const run = vi.fn().mockResolvedValueOnce(undefined).mockRejectedValueOnce(new Error('gone'));
  joinCommands([{ commands: [{ name: 'tidy', descKey: 'common.continue', run }] }]);
  const thread = new OpenThread('t');
  const draft = new ComposerDrafts(createDraftStore(bridgeDrafts)).of('t');
  const ask = async () => {
    draft.text = '/Tidy';
    await runSlashCommand(thread, draft);
    return [draft.text, noticeOfThread('t') !== undefined];
  };
  // The success has to come first: runSlashCommand() takes no notice away, so one from an earlier
  // failure would still stand here.
  expect(await ask()).toEqual(['', false]);
  expect(await ask()).toEqual(['/Tidy', true]);
  expect(run.mock.calls).toEqual([['t'], ['t']]);
});

// "/Tidy up" counts by its name in lower case, "/tydi" as a lone word of letters. "/etc/hosts" is
// neither: its name runs to the next space, and the slash in it is no letter.
it.each([
  ['/Tidy up', true],
  ['/tydi', true],
  ['/home is full, which files may go?', false],
  ['/etc/hosts', false],
  ['1/2 or 2/3?', false],
])('takes %s for a command: %s', (text, expected) => {
  joinCommands([{ commands: [{ name: 'tidy', descKey: 'common.continue' }] }]);
  expect(isCommand(text)).toBe(expected);
});
