import { videoEmbedUrl } from '@dovrane/players/embeds/videoEmbedUrl.ts';
import { getBridge } from '#lib/bridge/access/getBridge.ts';
import { extensionOfMime } from '#lib/core/files/mediaTypes.ts';
import { t } from '#lib/core/translate.svelte.ts';
import type { BlockMedia, MediaKind, MediaSource } from '../../blockMedia.ts';

interface Wanted {
  kind: MediaKind;
  /** The player of a film site will do as well. */
  takesSites: boolean;
}

type Chosen = { chosen: Partial<MediaSource> } | { error: string };

/** A picture, a film or a sound on its way into a lesson. Of several, the last one that was chosen comes. */
export class ArrivingMedia {
  isComing = $state(false);
  /** Why nothing came, as a sentence. */
  failure = $state('');
  #turn = 0;
  readonly #wanted: Wanted;
  readonly #media: BlockMedia;
  readonly #onChoose: (chosen: Partial<MediaSource>) => void;

  constructor(wanted: Wanted, media: BlockMedia, onChoose: (chosen: Partial<MediaSource>) => void) {
    this.#wanted = wanted;
    this.#media = media;
    this.#onChoose = onChoose;
  }

  fromFile(file: File): Promise<void> {
    return this.#bring(() => this.#store(file));
  }

  /** The service fetches what lies there; film sites play their films themselves. */
  fromAddress(typed: string): Promise<void> {
    const url = URL.parse(typed.trim()) ?? URL.parse(`https://${typed.trim()}`);
    return this.#bring(async () => {
      if (!url || !/^https?:$/.test(url.protocol)) return { error: t('mediaBlocks.noAddress') };
      const { href, hostname } = url;
      if (this.#wanted.takesSites && videoEmbedUrl(href)) {
        return { chosen: { mode: 'url', value: href, alt: '' } };
      }
      try {
        const found = await getBridge().invoke('picture:fetch', { address: href });
        const name = `${hostname}.${extensionOfMime(found.type) ?? ''}`;
        return await this.#store(new File([found], name, { type: found.type }), hostname);
      } catch (error) {
        console.warn('[lessons] nothing was fetched:', error);
        return { error: t('mediaBlocks.notFetched', { host: hostname }) };
      }
    });
  }

  /** One that the lesson shows already. */
  again(chosen: Partial<MediaSource>): Promise<void> {
    return this.#bring(() => Promise.resolve({ chosen }));
  }

  stop(): void {
    this.#turn += 1;
    this.isComing = false;
  }

  async #store(file: File, credit?: string): Promise<Chosen> {
    const { kind } = this.#wanted;
    if (!file.type.startsWith(`${kind}/`)) return { error: t(`mediaBlocks.wrongKind.${kind}`) };
    const answer = await this.#media.upload(file);
    if ('error' in answer) return answer;
    return { chosen: { mode: 'asset', value: answer.key, alt: '', credit } };
  }

  async #bring(work: () => Promise<Chosen>): Promise<void> {
    this.#turn += 1;
    const turn = this.#turn;
    this.failure = '';
    this.isComing = true;
    const answer = await work();
    if (turn !== this.#turn) return;
    this.isComing = false;
    if ('error' in answer) this.failure = answer.error;
    else this.#onChoose({ credit: undefined, resolved: undefined, ...answer.chosen });
  }
}
