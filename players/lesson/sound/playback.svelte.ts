import type { Attachment } from 'svelte/attachments';
import { clock } from './clock.ts';

const NEWS = [
  'play',
  'pause',
  'ended',
  'error',
  'emptied',
  'timeupdate',
  'seeking',
  'loadedmetadata',
  'durationchange',
];

/** Follows the sound whose element gets `follow`, and plays it. */
export class Playback {
  element = $state.raw<HTMLMediaElement>();
  isPlaying = $state(false);
  hasFailed = $state(false);
  /** In seconds; the duration is 0 until it is known. */
  time = $state(0);
  duration = $state(0);

  get clock(): string {
    return `${clock(this.time)} / ${clock(this.duration)}`;
  }

  readonly follow: Attachment<HTMLMediaElement> = (element) => {
    const read = () => {
      this.hasFailed = element.error !== null;
      this.isPlaying = !element.paused && !element.ended && !this.hasFailed;
      this.time = element.currentTime;
      this.duration = Number.isFinite(element.duration) ? element.duration : 0;
    };
    this.element = element;
    read();
    for (const news of NEWS) element.addEventListener(news, read);
    return () => {
      for (const news of NEWS) element.removeEventListener(news, read);
      this.element = undefined;
      this.isPlaying = false;
    };
  };

  async play(): Promise<void> {
    try {
      await this.element?.play();
    } catch {
      // Browsers refuse it before somebody has touched the page; the button is still there.
    }
  }

  toggle(): void {
    if (this.isPlaying) this.element?.pause();
    else void this.play();
  }

  seek(seconds: number): void {
    if (this.element) this.element.currentTime = seconds;
  }
}
