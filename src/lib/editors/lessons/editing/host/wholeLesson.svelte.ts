import { recordIn, textIn } from '@dovrane/engines/lessons/kinds/members.ts';
import type { FlowCrdt } from '@dovrane/engines/lessons/together/flowCrdt.ts';
import { toast } from '@dovrane/ui';
import { online } from 'svelte/reactivity/window';
import { exportAs } from '#lib/artifacts/exportAs.ts';
import { renameOpen } from '#lib/artifacts/renameArtifact.ts';
import type { StageHost } from '#lib/artifacts/stage.ts';
import type { StageAbilities } from '#lib/artifacts/viewerChrome.ts';
import { blogAdmin } from '#lib/bridge/account/accountStores.ts';
import { bareArtifactId } from '#lib/bridge/wire/identifiers.ts';
import { t } from '#lib/core/translate.svelte.ts';
import type { FlowCollabRoom } from '../live/flowCollabRoom.svelte.ts';
import { takeAlong, takeIn } from '../package/packageActs.ts';
import type { UploadImage } from '../view/mediaFiles.ts';
import { FlowSaving } from './flowSaving.svelte.ts';
import { lastWordsStored } from './lastWords.ts';
import { lessonChrome, type BesideLesson } from './lessonActs.ts';
import { putFlowEntry } from './putFlowEntry.ts';

interface WholeOptions {
  host: StageHost;
  room: FlowCollabRoom;
  /** Of the file with which the lesson was opened. */
  etag: string | null;
  upload: UploadImage;
  undo(): void;
  redo(): void;
  onHelp(): void;
  onPreview(): void;
  /** What helps beside a lesson that lies in the library. */
  beside: BesideLesson | undefined;
}

/** Then a title is written. */
const PAUSE_MS = 1500;

/** What can be done with an open lesson as a whole, and how far it is stored. */
export class WholeLesson {
  /** The writing area is dark, whatever the page is. */
  isDark = $state(false);
  /** Somebody begins another lesson. */
  begins = $state(false);
  /** Somebody makes a post of it. */
  publishes = $state(false);
  readonly saving: FlowSaving;
  readonly #options: WholeOptions;
  #named: string | undefined;

  constructor(options: WholeOptions) {
    this.#options = options;
    const { host, room, etag } = options;
    const put = putFlowEntry('', bareArtifactId(host.artifactId));
    this.saving = new FlowSaving({ room, put, files: host.transport, etag });
  }

  /** For the bar above the lesson. */
  get abilities(): StageAbilities {
    const { host, room, upload, undo, redo, onHelp, onPreview, beside } = this.#options;
    const about = recordIn(room.flow?.['meta']);
    const canWrite = () => (host.canWrite ? room.held : undefined);
    return {
      ...lessonChrome({
        readOnly: !host.canWrite,
        isDark: this.isDark,
        elearning: about['navMode'] !== 'scroll',
        onNew: () => (this.begins = true),
        onOpen: () => void takeIn({ crdt: canWrite, files: host.transport, upload }),
        onSave: () => void (room.flow && takeAlong(room.flow, host.transport)),
        onExport: (format) =>
          void exportAs(bareArtifactId(host.artifactId), format, { before: this.#stored }),
        onThemeToggle: () => (this.isDark = !this.isDark),
        onMode: (elearning) => this.#setMode(canWrite(), elearning),
        onHelp,
        onPreview,
        beside,
        // Whoever publishes it gives its pictures to everybody, which only its owner may.
        ...(blogAdmin.get() &&
          beside &&
          host.share && { onPublish: () => (this.publishes = true) }),
      }),
      writing: {
        saving: { status: this.saving.status, saveNow: () => this.saving.saveNow() },
        steps: { canUndo: room.canUndo, canRedo: room.canRedo, undo, redo },
        connection: this.#connection,
      },
    };
  }

  /** Somebody goes elsewhere. What cannot be stored now stays on this device, and they hear of it. */
  async leave(): Promise<void> {
    const { host, room } = this.#options;
    const { title } = host;
    await this.saving.close();
    const isLeft = room.unstored.length > 0 && room.state !== 'live';
    room.leave();
    if (isLeft)
      toast(t('lessonActs.saveLeftUnsaved', { title }), 'bad', undefined, { sticky: true });
  }

  /** Lists call a new lesson by its title, until somebody gives it another name. Answers how to stop. */
  followTitle(): (() => void) | undefined {
    const { host, room } = this.#options;
    const title = textIn(room.flow?.['title']).trim();
    const isOurs = host.title === t('artifacts.untitledFlow') || host.title === this.#named;
    if (!isOurs || !host.canWrite || title === '' || title === host.title) return undefined;
    const timer = setTimeout(() => {
      this.#named = title;
      void renameOpen(host.artifactId, title);
    }, PAUSE_MS);
    return () => clearTimeout(timer);
  }

  get #connection() {
    const { room } = this.#options;
    if (online.current === false) return 'offline';
    if (room.state === 'live') return 'live';
    return room.stores ? 'connecting' : 'solo';
  }

  #setMode(crdt: FlowCrdt | undefined, elearning: boolean): void {
    const meta = recordIn(crdt?.flow['meta']);
    crdt?.history.next();
    crdt?.setFlowMeta({ meta: { ...meta, navMode: elearning ? 'buttons' : 'scroll' } });
  }

  /** The service makes exports, and of what it has. */
  #stored = async (): Promise<void> => {
    const { room } = this.#options;
    await this.saving.saveNow();
    if (!(await lastWordsStored(room))) {
      throw Object.assign(new Error('The last words are not stored'), { name: 'DeckNotStored' });
    }
  };
}
