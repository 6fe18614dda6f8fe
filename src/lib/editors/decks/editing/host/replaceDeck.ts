import { resolveLocale } from '@dovrane/ui/languages/locale.ts';
import { pickFiles } from '#lib/core/pickFiles.ts';
import type { DeckSource } from '../opening/openDeckSource.ts';
import type { DeckSession } from './deckSession.svelte.ts';

interface Chosen {
  source: DeckSource;
  fileName?: string;
}

export const openNew = (session: DeckSession) =>
  replace(session, async () => ({ source: { kind: 'blank' } }));

export const openPptx = (session: DeckSession) =>
  replace(session, async () => {
    const [file] = await pickFiles('.pptx,.pptm,.potx,.ppsx,.dvo', { multiple: false });
    if (!file) return undefined;
    const kind = /\.dvo$/i.test(file.name) ? 'dvo' : 'pptx';
    const source = { kind, bytes: new Uint8Array(await file.arrayBuffer()) } as const;
    return { source, fileName: file.name.replace(/\.\w+$/, '') };
  });

/** A few slides that show what there can be. */
export const openDemo = (session: DeckSession) =>
  replace(session, async () => {
    const { demoDeck } = await import('./demo/demoDeck.ts');
    const bytes = demoDeck(resolveLocale(session.options.locale));
    return { source: { kind: 'pptx', bytes } };
  });

/** Asks first, where something would go from sight. */
function replace(session: DeckSession, choose: () => Promise<Chosen | undefined>): void {
  const { t, editor } = session;
  const open = async () => {
    const chosen = await choose();
    if (!chosen) return;
    const { source, fileName } = chosen;
    if (session.editor && session.room.peers.length > 0) return session.replaceTogether(source);
    // The deck that goes is then among the versions with all that was done in it.
    await session.saving.saveNow();
    if (session.saving.status === 'saved') session.replace(source, fileName);
    else session.prompt = { title: t('replaceAsk'), body: t('replaceUnsaved') };
  };
  if (!editor || editor.blank) return void open();
  const ok = { label: t('replaceOk'), act: () => void open() };
  session.prompt = { title: t('replaceAsk'), body: t('replaceText'), ok };
}
