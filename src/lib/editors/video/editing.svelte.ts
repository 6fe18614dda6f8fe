import { clipAt, lengthOf, normalised, splitClip } from './project/clips.ts';
import { followFilm } from './project/followFilm.ts';
import { copyOfOverlay, newOverlay, type OverlayWords } from './project/overlays.ts';
import {
  newId,
  type OverlayKind,
  type VideoClip,
  type VideoOverlay,
  type VideoProject,
} from './project/project.ts';

type Copied = { kind: 'clip'; data: VideoClip } | { kind: 'overlay'; data: VideoOverlay };

/** So many steps lead back. */
const STEPS = 100;

/** What somebody does with a project: what is chosen, what was copied, and the way back. */
export class VideoEditing {
  readonly #read: () => VideoProject;
  readonly #write: (project: VideoProject) => void;

  /** In seconds of the timeline. */
  playhead = $state(0);
  #clipId = $state<string>();
  #overlayId = $state<string>();
  #copied: Copied | undefined;
  #before = $state.raw<readonly VideoProject[]>([]);
  #after = $state.raw<readonly VideoProject[]>([]);
  /** What the last change was a part of. */
  #act: unknown;

  constructor(read: () => VideoProject, write: (project: VideoProject) => void) {
    this.#read = read;
    this.#write = write;
  }

  get project(): VideoProject {
    return this.#read();
  }

  get length(): number {
    return lengthOf(this.project.clips);
  }

  get clip(): VideoClip | undefined {
    return this.project.clips.find(({ id }) => id === this.#clipId);
  }

  get overlay(): VideoOverlay | undefined {
    return this.project.overlays.find(({ id }) => id === this.#overlayId);
  }

  get canUndo(): boolean {
    return this.#before.length > 0;
  }

  get canRedo(): boolean {
    return this.#after.length > 0;
  }

  choose(kind?: Copied['kind'], id?: string): void {
    this.#clipId = kind === 'clip' ? id : undefined;
    this.#overlayId = kind === 'overlay' ? id : undefined;
  }

  /** Changes of one `act`, such as one pull at an edge, are undone at once. */
  change(project: VideoProject, act: unknown = {}): void {
    if (act !== this.#act) this.#before = [...this.#before, this.project].slice(-STEPS);
    this.#act = act;
    this.#after = [];
    this.#write(project);
  }

  /** What others made stays on the way back and forth. */
  join(joined: (made: VideoProject) => VideoProject): void {
    this.#before = this.#before.map(joined);
    this.#after = this.#after.map(joined);
  }

  /** What lies over the film goes along with it. */
  changeClips(clips: readonly VideoClip[], act: unknown = {}): void {
    // A pull that takes a passage away and brings it back also brings back what lay over it.
    const from = (act === this.#act && this.#before.at(-1)) || this.project;
    const overlays = followFilm(from.overlays, from.clips, clips);
    this.change({ ...this.project, clips: [...clips], overlays }, act);
  }

  changeOverlays(overlays: readonly VideoOverlay[], act: unknown = {}): void {
    this.change({ ...this.project, overlays: [...overlays] }, act);
  }

  /** Changes what is chosen; typing in one field is one act. */
  changeOverlay(overlay: VideoOverlay, field: string): void {
    const overlays = this.project.overlays.map((one) => (one.id === overlay.id ? overlay : one));
    this.changeOverlays(overlays, `${overlay.id} ${field}`);
  }

  undo(): void {
    const [project, ...rest] = this.#before.toReversed();
    if (!project) return;
    this.#after = [...this.#after, this.project];
    this.#before = rest.toReversed();
    this.#act = undefined;
    this.#write(project);
  }

  redo(): void {
    const project = this.#after.at(-1);
    if (!project) return;
    this.#before = [...this.#before, this.project];
    this.#after = this.#after.slice(0, -1);
    this.#act = undefined;
    this.#write(project);
  }

  add(kind: OverlayKind, words: OverlayWords): void {
    this.#addOverlay(newOverlay(kind, this.playhead, this.length, words));
  }

  /** Cuts the chosen clip at the playhead, or the one that is shown. */
  split(): void {
    const { clips } = this.project;
    const id = this.#clipId ?? clipAt(clips, this.playhead)?.id;
    const split = splitClip(clips, id, this.playhead);
    if (!split) return;
    this.changeClips(split.clips);
    this.choose('clip', split.right.id);
  }

  remove(): void {
    const { clips, overlays } = this.project;
    const { clip, overlay } = this;
    if (clip) this.changeClips(normalised(clips.filter((one) => one !== clip)));
    else if (overlay) this.changeOverlays(overlays.filter((one) => one !== overlay));
    this.choose();
  }

  copy(): void {
    this.#copied = this.#chosen() ?? this.#copied;
  }

  paste(copied = this.#copied): void {
    if (copied?.kind === 'clip') {
      const clip = { ...copied.data, id: newId('clip'), timelineStart: this.length };
      this.changeClips([...this.project.clips, clip]);
      this.choose('clip', clip.id);
    } else if (copied) {
      this.#addOverlay(copyOfOverlay(copied.data, this.playhead, this.length));
    }
  }

  duplicate(): void {
    const chosen = this.#chosen();
    if (chosen) this.paste(chosen);
  }

  #chosen(): Copied | undefined {
    if (this.clip) return { kind: 'clip', data: this.clip };
    return this.overlay && { kind: 'overlay', data: this.overlay };
  }

  #addOverlay(overlay: VideoOverlay): void {
    this.changeOverlays([...this.project.overlays, overlay]);
    this.choose('overlay', overlay.id);
  }
}
