import { copyText } from '@dovrane/ui/copying/copyText.ts';
import { renameOpen } from '#lib/artifacts/renameArtifact.ts';
import type { EditorChrome } from '#lib/artifacts/stage.ts';
import { bareArtifactId } from '#lib/bridge/wire/identifiers.ts';
import { slidesHref } from '#lib/core/routes/library.ts';
import type { DeckChromeState } from './deckChromeState.ts';
import type { DeckSession } from './deckSession.svelte.ts';
import { openDemo, openNew, openPptx } from './replaceDeck.ts';
import { exportCourse, exportPptx, saveDvo } from './takeAlong.ts';

/** Tells whoever draws the bar how the deck stands now. */
export function chromeStateOf(
  session: DeckSession,
  chat: { isOpen: boolean; toggle(): void },
): DeckChromeState {
  const { editor, ui, review, room, options } = session;
  const { docId, canWrite, identity } = options;
  return {
    title: session.title,
    readOnly: !canWrite,
    slideCount: ui?.count ?? 0,
    slideIndex: ui?.slide ?? 0,
    blank: editor?.blank ?? true,
    identity,
    anchors: review?.anchors,
    review: review?.model,
    assistantOpen: chat.isOpen,
    onToggleAssistant: chat.toggle,
    saveStatus: saveStatusOf(session),
    connection: room.connection,
    peers: room.peers,
    onFollow: (slide) => editor?.goto(slide),
    canUndo: ui?.canUndo ?? false,
    canRedo: ui?.canRedo ?? false,
    onUndo: () => void editor?.undo(),
    onRedo: () => void editor?.redo(),
    onTitleChange: (title) => void renameOpen(docId, title),
    onNew: () => openNew(session),
    onOpenPptx: () => openPptx(session),
    onOpenDemo: () => openDemo(session),
    onSave: () => void saveDvo(session),
    canExportPptx: editor !== undefined,
    onExportPptx: () => void exportPptx(session),
    canExportPlatform: editor !== undefined,
    exporting: session.isExporting,
    onExportScorm: () => void exportCourse(session, 'scorm2004'),
    onExportScorm12: () => void exportCourse(session, 'scorm12'),
    onExportCmi5: () => void exportCourse(session, 'cmi5'),
    linkCopied: session.linkCopied,
    onShare: () => void share(session),
    onSlideshow: () => session.present(),
    onPresenterMode: () => session.present({ withNotes: true }),
    onInteractivePreview: () => session.preview(),
    interactivePreviewOn: session.isPreviewed,
    canInteractivePreview: ui?.asks ?? false,
    reopen: session.reopen,
  };
}

function saveStatusOf({ saving, options }: DeckSession): EditorChrome['saveStatus'] {
  if (!options.canWrite) return { state: 'readonly' };
  return { state: saving.status, retry: () => void saving.saveNow() };
}

const COPIED_MS = 2000;

async function share(session: DeckSession): Promise<void> {
  const address = new URL(slidesHref(bareArtifactId(session.options.docId)), location.href);
  if (!(await copyText(address.href))) return;
  session.linkCopied = true;
  setTimeout(() => (session.linkCopied = false), COPIED_MS);
}
