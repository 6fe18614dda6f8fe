import { fetchFrom } from '#lib/area/fetchFrom.ts';
import { t } from '#lib/core/translate.svelte.ts';
import { speech } from '#lib/speech/area.ts';
import type { VideoEditing } from './editing.svelte.ts';
import { withSubtitles } from './project/subtitles.ts';

/** Has what is said in the film written down, and puts it under its pictures. */
export class Subtitling {
  state = $state<'idle' | 'loading' | 'error'>('idle');
  /** Why it failed. */
  error = $state('');

  /** In the language that is spoken, or translated. */
  async write(editing: VideoEditing, translateTo?: string): Promise<void> {
    const { src } = editing.project;
    if (src === '' || this.state === 'loading') return;
    this.state = 'loading';
    this.error = '';
    try {
      const { transcribeMedia, TranscribeMediaError, transcribeErrorMessage } = await fetchFrom(
        speech,
        () => import('#lib/speech/transcribeMedia.ts'),
      );
      try {
        const { segments } = await transcribeMedia(src, translateTo ? { translateTo } : {});
        if (segments.length === 0) throw new TranscribeMediaError('no_audio');
        editing.change(withSubtitles(editing.project, segments));
        this.state = 'idle';
      } catch (failure) {
        const { key, params } = transcribeErrorMessage(failure);
        this.error = t(key, params);
        this.state = 'error';
      }
    } catch {
      this.error = t('common.loadFailed');
      this.state = 'error';
    }
  }
}
