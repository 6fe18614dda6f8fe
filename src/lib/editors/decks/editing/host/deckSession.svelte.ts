import { fillScreen } from '@dovrane/players/deck/fillScreen.ts';
import { roomCopyOf } from '@dovrane/engines/deck/edit/save/dvo.ts';
import { toDvo } from '@dovrane/engines/deck/edit/save/storeDeck.ts';
import { copyHolds, copyVersion } from '@dovrane/engines/together/copy.ts';
import type { PlayerDeckSource } from '@dovrane/players/deck/playerDeckSource.ts';
import { resolveLocale } from '@dovrane/ui/languages/locale.ts';
import { sha256Hex } from '#lib/bridge/api/hex.ts';
import { DECK_FILE } from '#lib/bridge/wire/deckFiles.ts';
import { renameOpen } from '#lib/artifacts/renameArtifact.ts';
import { bareArtifactId } from '#lib/bridge/wire/identifiers.ts';
import { webAssetStore } from '#lib/collab/assetStore.ts';
import { OFFICE_LANGUAGES } from '#lib/core/texts/officeLanguages.ts';
import { FileSaving } from '../../../saving/fileSaving.svelte.ts';
import { nameOfShape } from '../controls/shapeForms.ts';
import type { EditorOptions, MediaRefusal } from '../editorOptions.ts';
import type { DeckSource } from '../opening/openDeckSource.ts';
import { PresentationEditor } from '../presentationEditor.ts';
import { editorTranslator, type EditorTranslator } from '../texts/editorTexts.ts';
import { DeckReview } from '../review/deckReview.ts';
import type { UiState } from '../uiState.ts';
import { DeckRoom } from '../together/deckRoom.svelte.ts';
import { createDeckAutosave } from './deckAutosave.ts';
import { DeckCover, hasCover } from './deckCover.ts';
import { DeckFiles } from './deckFiles.ts';
import { playedDeck } from './playedDeck.ts';
import { PlayedMedium } from './playedMedium.svelte.ts';
import { replaceSlides } from './replaceSlides.ts';
import type { SlidesOptions } from './slidesOptions.ts';

/** Something that the person has to know or to decide. */
export interface Prompt {
  title: string;
  body: string;
  /** What the person is to write, to begin with. */
  text?: string;
  /** Without it, there is nothing to decide. */
  ok?: { label: string; act: (text: string) => void };
}

const LOOK_MS = 50;

const megabytes = (bytes: number) => Math.floor(bytes / 1_048_576);

/** A deck for as long as somebody has it open: its editor, what the controls around that show, and how it is kept. */
export class DeckSession {
  readonly options: SlidesOptions;
  readonly files: DeckFiles;
  readonly saving: FileSaving;
  readonly medium = new PlayedMedium();
  /** The others who have it open. */
  readonly room: DeckRoom;
  /** What is to be shown; nothing while the stored deck is read. */
  source = $state.raw<DeckSource>();
  editor = $state.raw<PresentationEditor>();
  /** What is said about its deck, and proposed in it. */
  review = $state.raw<DeckReview>();
  /** Of the editor, as it is now. */
  ui = $state.raw<UiState>();
  failure = $state.raw<{ title: string; cause: string }>();
  /** Why a file was not taken. */
  refusal = $state.raw<string>();
  prompt = $state.raw<Prompt>();
  /** The question, or whatever else people work with, whose card is open; "" for none. */
  block = $state('');
  /** The slide answers as it does for learners. */
  isPreviewed = $state(false);
  linkCopied = $state(false);
  /** The service makes a course of the deck. */
  isExporting = $state(false);
  /** The deck that is presented over the page. */
  presented = $state.raw<{ source: PlayerDeckSource; start: number; withNotes: boolean }>();
  readonly #cover: DeckCover;
  #etag: string | null = null;
  /** Not the stored deck, nor one that goes on from it. */
  #isAnother = false;
  #fileName = '';
  /** Whatever an earlier opening brings comes too late. */
  #openings = 0;
  #willLook = false;
  /** The slide in sight before something newer was opened. */
  #before = '';

  constructor(options: SlidesOptions) {
    const { docId, transport = webAssetStore(bareArtifactId(docId), { engine: 'deck' }) } = options;
    this.options = options;
    this.files = new DeckFiles(transport);
    this.#cover = new DeckCover(transport, () => hasCover(docId));
    const room = new DeckRoom({
      artifactId: bareArtifactId(docId),
      files: transport,
      identity: () => options.identity,
      editor: () => this.editor,
      syncUi: () => this.#lookSoon(),
      onMoved: () => this.saving.resume(),
      onOther: () => this.#meetOther(),
      onAhead: (copy) => this.#goOnFrom(copy),
      onBack: () => this.saving.changed(),
    });
    this.room = room;
    const etag = () => this.#etag;
    this.saving = new FileSaving({
      file: DECK_FILE,
      transport,
      writer: ({ getBytes, onStatus, ...told }) =>
        createDeckAutosave(this.files, () => this.#stored(getBytes), {
          ...told,
          get initialEtag() {
            return etag();
          },
          get roomEpoch() {
            return room.epoch;
          },
          lastPieceAt: room.sync.lastPieceAt,
          onRoomMoved: () => void room.recheck(),
          takeStored: (since) => this.#takeStored(since),
          isAnother: () => this.#isAnother,
          onStatus: (status) => {
            onStatus(status);
            if (status !== 'saved') return;
            room.wasStored();
            this.#showOutside();
            if (!this.#isAnother) return;
            this.#isAnother = false;
            // From now on others find this deck there.
            room.enter();
            if (this.#fileName && this.title === this.t('pnlNewPresentation'))
              void renameOpen(this.options.docId, this.#fileName);
          },
        }),
      // What is typed while something newer opens goes with what was there.
      canWrite: () => options.canWrite && !this.saving.isOpening,
      getBytes: async () => this.#bytes(),
      getLastBytes: () => this.#bytes(),
      open: (bytes) => void this.#take(async () => bytes),
    });
    this.saving.isOpening = true;
  }

  get t(): EditorTranslator {
    return editorTranslator(this.options.locale);
  }

  get title(): string {
    return this.options.title || this.editor?.title || this.t('pnlNewPresentation');
  }

  /** Shows what is stored now. */
  reopen = (): Promise<void> =>
    this.editor ? this.saving.openNewer() : this.#take(() => this.files.read());

  /** The two ways out of a conflict. */
  readonly deciding = {
    keepMine: async (): Promise<void> => {
      this.saving.changed();
      await this.saving.keepMine();
      this.room.enter();
    },
    openNewer: (): Promise<void> => this.saving.openNewer(),
  };

  /** Puts another deck in the place of this one, which stays among the versions. One without a title gets the file's name. */
  replace(source: DeckSource, fileName = ''): void {
    this.#fileName = fileName;
    this.#isAnother = true;
    this.#before = '';
    this.source = source;
  }

  /** The same, while others work in it: they stay where they are. */
  async replaceTogether(source: DeckSource): Promise<void> {
    const { editor, options } = this;
    const language = OFFICE_LANGUAGES[resolveLocale(options.locale)];
    try {
      if (editor && (await replaceSlides(editor, source, language))) return;
    } catch (error) {
      console.warn('[slides] open failed', error);
    }
    this.prompt = { title: this.t('pnlOpenFailedPptx'), body: '' };
  }

  /** From the slide in sight on. */
  present({ withNotes = false } = {}): void {
    const { editor } = this;
    if (!editor) return;
    fillScreen();
    this.presented = { source: playedDeck(editor), start: editor.current, withNotes };
  }

  /** Begins it anew, or ends it. */
  preview(isOn = !this.isPreviewed): void {
    // What was moved by keys a moment ago is written first.
    this.editor?.input.settle();
    this.isPreviewed = isOn;
    if (!isOn) this.editor?.focusCanvas();
  }

  /** Opens what is to be shown; the deck before stays in sight until then. */
  async open(canvas: HTMLCanvasElement, source: DeckSource): Promise<void> {
    const opening = (this.#openings += 1);
    const isLate = () => opening !== this.#openings;
    this.failure = undefined;
    try {
      const editor = await PresentationEditor.open(canvas, source, this.#told());
      if (!isLate() && this.options.canWrite) await this.files.hold(editor.core);
      if (isLate()) return editor.destroy();
      this.#close();
      this.#begin(editor);
    } catch (error) {
      if (!isLate()) this.#fail(error, this.#isAnother);
    }
  }

  /** Saves what is left, and lets go of the deck. */
  leave(): void {
    this.#openings += 1;
    // What was moved by keys a moment ago is not in the deck yet.
    this.editor?.input.settle();
    this.saving.close();
    this.#close();
    this.medium.stop();
  }

  #begin(editor: PresentationEditor): void {
    this.editor = editor;
    const slide = this.#before ? editor.slideIndexOfUid(this.#before) : (this.options.slide ?? 0);
    if (slide > 0) editor.goto(slide);
    else editor.render();
    this.saving.isOpening = false;
    if (!this.#isAnother) this.#cover.begin(editor);
    this.review = new DeckReview(editor, {
      t: (key, ...params) => this.t(key, ...params),
      comments: this.options.comments,
      changed: () => this.#changed(),
    });
    this.#look();
    if (!this.#isAnother) this.room.enter();
    else if (this.options.canWrite) this.saving.changed();
    this.options.onReady?.(editor);
  }

  #told(): EditorOptions {
    return {
      readOnly: !this.options.canWrite,
      author: this.options.identity,
      peerWords: () => ({
        anonymous: this.t('peerAnonymous'),
        agent: this.t('peerAgent'),
        agentOf: (name) => this.t('peerAgentOf', { name }),
      }),
      placeWords: () => ({
        title: this.t('pnlTitle'),
        text: this.t('pnlText'),
        picture: this.t('ribPicture'),
      }),
      shapeNames: (kind) => nameOfShape(kind, this.t),
      onChange: () => this.#changed(),
      onSelectionChange: () => {
        this.#look();
        this.room.sync.publish();
      },
      onBlock: (id) => (this.block = id),
      onPreview: () => this.preview(),
      onMedia: this.medium.play,
      resolveMedia: this.files.resolveMedia,
      uploadMedia: this.files.uploadMedia,
      home: bareArtifactId(this.options.docId),
      mediaOf: (home, name) => webAssetStore(home, { engine: 'deck' }).mediaUrl(name),
      onWordsOnly: (max) => (this.refusal = this.t('pnlWordsOnly', { max: megabytes(max) })),
      onPasteFailed: () => (this.refusal = this.t('pnlPasteFailed')),
      onImageRefused: () => (this.refusal = this.t('pnlImageRefused')),
      onMediaRefused: (refusal) => (this.refusal = this.#reasonOf(refusal)),
      onMediaEmbedded: () => (this.refusal = this.t('pnlMediaEmbedded')),
    };
  }

  #reasonOf(refusal: MediaRefusal): string {
    if (refusal.reason === 'upload') return this.t('pnlMediaUploadRefused');
    return this.t('pnlMediaTooLarge', { max: megabytes(refusal.max) });
  }

  #changed(): void {
    // Whoever goes on with the deck has seen enough.
    this.isPreviewed = false;
    this.#look();
    this.room.sync.publish();
    this.files.begin();
    this.saving.changed();
  }

  #showOutside(): void {
    if (!this.editor) return;
    // Lists show the one before, or none.
    this.#cover.follow(this.editor).catch((error: unknown) => console.warn('[slides]', error));
  }

  /** The slide itself shows at once what others do; they may do much. */
  #lookSoon(): void {
    if (this.#willLook) return;
    this.#willLook = true;
    setTimeout(() => {
      this.#willLook = false;
      this.#look();
    }, LOOK_MS);
  }

  #look(): void {
    this.ui = this.editor?.uiState();
    this.review?.notify();
  }

  #bytes(): Uint8Array | null {
    return this.editor ? toDvo(this.editor.core) : null;
  }

  #stored(toDvo: () => Promise<Uint8Array | null>) {
    return { toDvo, openRunsJson: () => this.editor?.openRunsJson() ?? '[]' };
  }

  /** Without a room, the changes of others come from the file that they store. */
  async #takeStored(since: Uint8Array | undefined): Promise<boolean> {
    const stored = await this.files.read();
    const changes = stored && roomCopyOf(stored);
    if (!changes || (this.editor && this.#isOlder(changes, since))) return false;
    if (this.editor?.applyCollabOps(changes) === 'refused') return false;
    this.#look();
    return true;
  }

  /** An older version came back. What that took away must not return with this page, unless somebody wants it to. */
  #isOlder(changes: Uint8Array, since: Uint8Array | undefined): boolean {
    const { source } = this;
    const known = since ?? (source?.kind === 'snapshot' ? source.bytes : undefined);
    const before = known && roomCopyOf(known);
    const version = before && copyVersion(before);
    return !!version && !copyHolds(changes, version);
  }

  /** The others go on from something else. Whoever has written here since decides what stands from now on. */
  #meetOther(): void {
    const { room, saving } = this;
    const isClean = !room.hasUnstored || !saving.isUnsaved;
    room.leave();
    if (isClean) saving.openNewer().catch((error: unknown) => this.#fail(error));
    else saving.conflict = { etag: null };
  }

  #goOnFrom(copy: Uint8Array): void {
    const { editor } = this;
    if (!editor) return;
    this.#before = editor.slideUid();
    this.source = { kind: 'room', bytes: editor.core.source, copy };
  }

  async #take(read: () => Promise<Uint8Array | null>): Promise<void> {
    this.#before = this.editor?.slideUid() ?? '';
    try {
      const bytes = await read();
      if (bytes) await this.files.prepare(bytes, this.editor?.core);
      this.#etag = bytes && (await sha256Hex(new Uint8Array(bytes)));
      const composed = bytes ? undefined : await this.files.composed();
      // A deck that was only laid out so far is stored as soon as somebody opens it who may write.
      this.#isAnother = composed !== undefined;
      this.source = bytes
        ? { kind: 'snapshot', bytes }
        : composed
          ? { kind: 'pptx', bytes: composed }
          : { kind: 'blank' };
    } catch (error) {
      this.#fail(error);
    }
  }

  #fail(error: unknown, isPptx = false): void {
    console.warn('[slides] open failed', error);
    const failure = {
      title: this.t(isPptx ? 'pnlOpenFailedPptx' : 'pnlOpenFailed'),
      cause: String(error),
    };
    if (isPptx && this.editor) {
      // The deck that it was to take the place of is still there.
      this.#isAnother = false;
      this.prompt = { title: failure.title, body: failure.cause };
      return;
    }
    this.failure = failure;
    this.#close();
    this.options.onOpenError?.();
  }

  #close(): void {
    this.room.leave();
    this.review?.close();
    this.review = undefined;
    this.editor?.destroy();
    this.editor = undefined;
    this.ui = undefined;
    this.block = '';
    this.isPreviewed = false;
  }
}
