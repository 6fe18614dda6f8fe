import { joinScenes } from '@dovrane/engines/graphics/scene/joinScenes.ts';
import { readDvgScene, type UnreadableScene } from '@dovrane/engines/graphics/scene/readScene.ts';
import type { EditedScene } from '@dovrane/engines/graphics/scene/scene.ts';
import { sceneText } from '@dovrane/engines/graphics/scene/writeScene.ts';
import type { SaveState } from '#lib/artifacts/stage.ts';
import { BridgeError } from '#lib/bridge/failures/bridgeError.ts';
import { SceneHistory, type SceneContent } from '../board/state/sceneHistory.svelte.ts';
import type { ImageEngine } from '../channels.ts';
import { asModified, emptyScene, photographScene, type Photograph } from './firstScene.ts';
import type { GraphicBridge } from './graphicBridge.ts';
import { KeptScene } from './keptScene.ts';
import type { ImageAiOptions } from '../board/images/imageAi.ts';
import {
  inlineSceneImages,
  nameImageForEdit,
  storeSceneImages,
  type PictureMap,
} from './scenePictures.ts';

interface Options {
  artifactId: string;
  /** Of the file with the drawing. */
  path: string;
  /** A picture that is opened as a graphic, while there is no drawing. */
  photograph?: Photograph | undefined;
  /** Without one a drawing lives in its page alone. */
  bridge?: GraphicBridge | undefined;
  canWrite(): boolean;
  /** Who makes pictures for it. */
  engine?(): Promise<ImageEngine | undefined>;
  /** Puts a drawing among the versions, and leaves the file as it is. Rejects when it cannot. */
  keepAside?(text: string): Promise<void>;
}

interface Opened {
  scene: EditedScene;
  pictures: PictureMap;
  etag: string | undefined;
  /** As the file has it; empty when there is none. */
  text: string;
}

/** The drawing of an artefact from when it is opened until its editor goes. */
export class SceneSession {
  scene = $state.raw<EditedScene>(emptyScene());
  loaded = $state(false);
  unreadable = $state.raw<UnreadableScene | null>(null);
  /** Somebody else has saved the drawing since it was read. */
  conflict = $state(false);
  status = $state<SaveState>('saved');
  lastVersion = $state<number>();
  readonly history = new SceneHistory();
  readonly #options: Options;
  #pictures: PictureMap = new Map();
  #etag: string | undefined;
  /** As the service has it. */
  #stored: EditedScene = this.scene;
  #changes = $state(0);
  #saved = $state(0);
  #closed = false;
  #saving: Promise<void> | undefined;
  /** The text of the file, from which kept changes go on. */
  #text = '';
  #kept: KeptScene | undefined;
  readonly isUnsaved = $derived(this.#changes !== this.#saved);

  constructor(options: Options) {
    this.#options = options;
  }

  get bridge(): GraphicBridge | undefined {
    return this.#options.bridge;
  }

  get content(): SceneContent {
    const { shapes, guides, carry } = this.scene;
    return { shapes, guides, boards: carry.artboards };
  }

  /** What somebody has drawn. */
  change({ shapes, guides, boards }: Partial<SceneContent>): void {
    const { scene } = this;
    this.scene = {
      ...scene,
      ...(shapes && { shapes }),
      ...(guides && { guides }),
      carry: asModified(boards ? { ...scene.carry, artboards: boards } : scene.carry),
    };
    this.#changes += 1;
    this.#keep();
    if (this.status === 'saved') this.status = 'unsaved';
  }

  /** What stands in the file now. Whoever has begun to draw meanwhile keeps that. */
  async loadScene(): Promise<void> {
    const before = this.#changes;
    const opened = await this.#read();
    if (this.#closed) return;
    if ('reason' in opened) this.unreadable = opened;
    else {
      this.unreadable = null;
      // News of what was saved here bring nothing new, and the steps until then can still be taken back.
      const isKnown = opened.etag !== undefined && opened.etag === this.#etag;
      if (before === this.#changes && !isKnown) this.#open(opened);
    }
    this.loaded = true;
  }

  /** The drawing, when others have saved a newer one and nothing here waits to be saved. */
  async follow(): Promise<void> {
    if (!this.loaded || this.isUnsaved || this.conflict || this.#saving) return;
    await this.loadScene();
  }

  /** Resolves once everything that was drawn until now is stored; a refused save says so by `status`. */
  async saveScene(): Promise<void> {
    while (this.#saving) await this.#saving;
    if (!this.isUnsaved || this.conflict) return;
    this.#saving = this.#save().finally(() => (this.#saving = undefined));
    await this.#saving;
  }

  /** One drawing out of both: where both have changed one shape, that of this page stays. */
  async keepBoth(): Promise<void> {
    const opened = await this.#read();
    if ('reason' in opened) throw new Error('The other drawing cannot be read.');
    const joined = joinScenes(this.#stored, this.scene, opened.scene);
    this.#note(opened);
    this.history.record(this.content);
    this.scene = joined;
    this.conflict = false;
    await this.saveScene();
  }

  /** The other one; what was drawn here goes among the versions. */
  async openNewer(): Promise<void> {
    const opened = await this.#read();
    if ('reason' in opened) throw new Error('The other drawing cannot be read.');
    const own = await this.#withPaths(this.scene);
    if (opened.etag) await this.#options.keepAside?.(sceneText(own));
    this.conflict = false;
    this.#open(opened);
  }

  close(): void {
    this.#closed = true;
    void this.#kept?.leave();
  }

  /**
   * What a tab that is gone had drawn and not saved stands here again, beside what others have saved since. Answers whether
   * there was something.
   */
  async bringBack(): Promise<boolean> {
    const { artifactId, bridge, canWrite } = this.#options;
    if (!bridge || !canWrite()) return false;
    this.#kept ??= new KeptScene(artifactId);
    let isBack = false;
    await this.#kept.bringBack(async (text, over) => {
      const read = text === '' ? undefined : readDvgScene(text);
      if (read && !read.ok) return;
      const scene = read ? read.scene : await this.#first(this.#pictures);
      const shapes = await inlineSceneImages(scene.shapes, this.#pictures, { bridge, artifactId });
      const base = { ...scene, shapes };
      this.history.record(this.content);
      const joined = joinScenes(base, over(base), this.scene);
      this.scene = { ...joined, carry: asModified(joined.carry) };
      this.#changes += 1;
      this.status = 'unsaved';
      isBack = true;
      this.#keep();
    });
    return isBack;
  }

  /** What whoever makes pictures has to know of this drawing. */
  imageOptions(): ImageAiOptions {
    const { bridge, artifactId, engine } = this.#options;
    let wasSaved = false;
    return {
      onDrawn: () => (wasSaved = !this.isUnsaved),
      ...(bridge && {
        reference: (picture) => nameImageForEdit(picture, this.#pictures, { bridge, artifactId }),
      }),
      ...(engine && { engine }),
      // It may have cost money. What somebody has not saved yet stays theirs to save.
      saveVersion: async () => {
        if (wasSaved) await this.saveScene();
        return !this.isUnsaved;
      },
      version: () => this.lastVersion,
    };
  }

  #keep(): void {
    this.#kept?.follow(this.scene, this.#stored, this.#text);
  }

  #open(opened: Opened): void {
    this.#note(opened);
    this.history.forget();
    this.scene = opened.scene;
    this.#saved = this.#changes;
    this.#kept?.confirm();
    this.status = this.#options.canWrite() ? 'saved' : 'readonly';
  }

  #note({ scene, pictures, etag, text }: Opened): void {
    this.#text = text;
    this.#stored = scene;
    this.#pictures = new Map([...this.#pictures, ...pictures]);
    this.#etag = etag;
  }

  async #read(): Promise<Opened | UnreadableScene> {
    const { bridge, path, artifactId } = this.#options;
    const pictures: PictureMap = new Map();
    if (!bridge) return { scene: emptyScene(), pictures, etag: undefined, text: '' };
    try {
      const file = await bridge.invoke('file:read', { path });
      if (!file.ok) {
        return { scene: await this.#first(pictures), pictures, etag: undefined, text: '' };
      }
      const read = readDvgScene(file.content);
      if (!read.ok) return read.unreadable;
      const { shapes, artboards } = read.renamed;
      if (shapes + artboards > 0) {
        console.warn(
          `[dvg] ${artifactId}: ids given twice, renamed for this read and the next save (shapes ${shapes}, boards ${artboards})`,
        );
      }
      const inlined = await inlineSceneImages(read.scene.shapes, pictures, { bridge, artifactId });
      const scene = { ...read.scene, shapes: inlined };
      return { scene, pictures, etag: file.etag, text: file.content };
    } catch (error) {
      console.warn('[graphics] The drawing could not be read:', error);
      return { reason: 'read_failed' };
    }
  }

  /** What stands there while nobody has drawn. */
  async #first(pictures: PictureMap): Promise<EditedScene> {
    const { bridge, artifactId, photograph } = this.#options;
    return bridge && photograph
      ? photographScene(photograph, pictures, { bridge, artifactId })
      : emptyScene();
  }

  async #withPaths(scene: EditedScene): Promise<EditedScene> {
    const { bridge, artifactId } = this.#options;
    if (!bridge) return scene;
    const place = { bridge, artifactId };
    return { ...scene, shapes: await storeSceneImages(scene.shapes, this.#pictures, place) };
  }

  async #save(): Promise<void> {
    const { bridge, artifactId, canWrite } = this.#options;
    if (!bridge || this.unreadable || this.#closed || !canWrite()) return;
    const [scene, changes] = [this.scene, this.#changes];
    this.status = 'saving';
    try {
      const written = await this.#withPaths(scene);
      if (this.#closed) return;
      const canvasJson = sceneText(written);
      const etag = this.#etag;
      const answer = await bridge.invoke('artifact:writeCanvas', { artifactId, canvasJson, etag });
      this.#etag = answer.etag;
      this.#stored = scene;
      this.#text = canvasJson;
      this.lastVersion = answer.newVersion;
      this.#saved = changes;
      this.#kept?.confirm();
      // What was drawn meanwhile goes on from here.
      if (this.isUnsaved) this.#keep();
      this.status = this.isUnsaved ? 'unsaved' : 'saved';
    } catch (error) {
      this.conflict = isConflict(error);
      this.status = this.conflict ? 'unsaved' : 'error';
      if (!this.conflict) console.warn('[graphics] The drawing could not be saved:', error);
    }
  }
}

const isConflict = (error: unknown) =>
  error instanceof BridgeError && ['precondition_failed', 'conflict'].includes(error.kind);
