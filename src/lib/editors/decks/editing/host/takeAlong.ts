import { toWholeDvo } from '@dovrane/engines/deck/edit/save/storeDeck.ts';
import { resolveLocale } from '@dovrane/ui/languages/locale.ts';
import { exportAs } from '#lib/artifacts/exportAs.ts';
import { downloadBytes } from '#lib/core/downloadBytes.ts';
import { OFFICE_LANGUAGES } from '#lib/core/texts/officeLanguages.ts';
import { bringOutside } from '../opening/bringOutside.ts';
import type { ExportedDeck } from '../opening/exportPptx.ts';
import type { PresentationEditor } from '../presentationEditor.ts';
import type { DeckSession } from './deckSession.svelte.ts';

const PPTX = 'application/vnd.openxmlformats-officedocument.presentationml.presentation';

/** As the file of this program, which holds all that the deck needs. */
export const saveDvo = (session: DeckSession) =>
  takeAlong(session, {
    name: 'pnlSaveDvoParen',
    ending: 'dvo',
    type: 'application/octet-stream',
    write: wholeDvo,
  });

export const exportPptx = (session: DeckSession) =>
  takeAlong(session, {
    name: 'pnlExportPptx',
    ending: 'pptx',
    type: PPTX,
    write: (editor, language) => editor.toPptx(language, session.review?.forFile),
  });

/** Its course for learning platforms. The service makes that of what is stored. */
export async function exportCourse(
  session: DeckSession,
  format: 'scorm2004' | 'scorm12' | 'cmi5',
): Promise<void> {
  const { editor, t, options, saving } = session;
  if (!editor || session.isExporting) return;
  if (editor.unreadableDeck()) {
    session.prompt = { title: t('barExportGroup'), body: t('pnlDeckUnreadable') };
    return;
  }
  session.isExporting = true;
  await exportAs(options.docId, format, {
    async before() {
      if (options.canWrite) await saving.saveNow();
      if (saving.isUnsaved) throw new DeckNotStored('The deck is not stored yet');
    },
  });
  session.isExporting = false;
}

class DeckNotStored extends Error {
  override name = 'DeckNotStored';
}

interface TakenFile {
  name: 'pnlExportPptx' | 'pnlSaveDvoParen';
  ending: string;
  type: string;
  write(editor: PresentationEditor, language: string): Promise<ExportedDeck>;
}

async function takeAlong(
  session: DeckSession,
  { name, ending, type, write }: TakenFile,
): Promise<void> {
  const { editor, t, title, options } = session;
  if (!editor) return;
  const refuse = (body: string) => (session.prompt = { title: t(name), body });
  if (editor.unreadableDeck()) return void refuse(t('pnlDeckUnreadable'));
  try {
    const language = OFFICE_LANGUAGES[resolveLocale(options.locale)];
    const { bytes, missing } = await write(editor, language);
    const save = () => downloadBytes(new Uint8Array(bytes), `${title}.${ending}`, type);
    if (missing.length === 0) return save();
    session.prompt = {
      title: t(name),
      body: t('exportMissing', { n: missing.length }),
      ok: { label: t('exportSave'), act: save },
    };
  } catch (error) {
    console.warn(`[slides] .${ending} export failed`, error);
    refuse(t('pnlExportFailed'));
  }
}

async function wholeDvo(editor: PresentationEditor): Promise<ExportedDeck> {
  const missing = await bringOutside(editor);
  return { bytes: await toWholeDvo(editor.core), missing };
}
