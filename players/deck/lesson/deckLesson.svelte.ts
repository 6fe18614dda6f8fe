import { mediaTypeOf } from '@dovrane/engines/deck/mediaType.ts';
import type { SnapshotPresentation } from '@dovrane/engines/deck/snapshot/snapshotPresentation.ts';
import type { SlideBlock } from '@dovrane/engines/deck/snapshot/slideInteractiveObjects.ts';
import { isPageAddress } from '@dovrane/engines/deck/targets/openTargets.ts';
import type { Lesson } from '@dovrane/engines/lessons/playing/lesson.ts';
import { LessonPlay, type PlayerActs } from '@dovrane/engines/lessons/playing/lessonPlay.ts';
import type { PlayNews } from '@dovrane/engines/lessons/playing/playNews.ts';
import {
  beginPlay,
  recordOf,
  resultsOf,
  type PlayRecord,
} from '@dovrane/engines/lessons/playing/playState.ts';
import type { BlockEffect } from '../../blocks/blockView.ts';
import { isLiveKind } from '../../blocks/liveKinds.ts';
import type { SlideShow } from '../playing/slideShow.svelte.ts';
import { BURST_MS, burstOf, type Burst } from './particles.ts';

const FLASH_MS = 600;
const SHAKE_MS = 400;

/** What a deck asks while it is shown, with the answers and all that its rules have done. */
export class DeckLesson {
  readonly lesson: Lesson;
  #state = $state() as ReturnType<typeof beginPlay>;
  #isOver = $state(false);
  /** What draws attention to blocks for a moment. */
  effects = $state<Record<string, BlockEffect | undefined>>({});
  bursts = $state.raw<readonly Burst[]>([]);
  /** An address that a rule would have opened, had somebody clicked. */
  offered = $state('');
  readonly results = $derived.by(() => resultsOf(this.lesson, this.#state));
  /** Hears of all that happens from then on. */
  onNews: (news: PlayNews) => void = () => {};
  readonly #deck: SnapshotPresentation;
  readonly #pictures = new Map<string, Promise<string | undefined>>();
  #show: SlideShow | undefined;
  #play = $state.raw<LessonPlay>();
  /** What a course has heard before somebody began anew. */
  #told: PlayRecord = { score: 0, results: {} };

  /** Where authors try it, no rule takes them away from the page. */
  readonly #staysOnPage: boolean;

  constructor(deck: SnapshotPresentation, resumed?: PlayRecord, { staysOnPage = false } = {}) {
    this.#deck = deck;
    this.#staysOnPage = staysOnPage;
    this.lesson = {
      slides: Array.from({ length: deck.slideCount }, (_, slide) => ({
        uid: deck.slideUidAt(slide),
        blocks: deck.interactiveObjects(slide),
        hidden: deck.sceneOf(slide)?.hidden === 1,
      })),
      chapters: deck.chapters(),
      vars: deck.elearningVars(),
      events: deck.elearningEventsFull(),
    };
    this.#state = beginPlay(this.lesson, resumed);
  }

  get state(): ReturnType<typeof beginPlay> {
    return this.#state;
  }

  get play(): LessonPlay | undefined {
    return this.#play;
  }

  /** The results are in sight. */
  get isOver(): boolean {
    return this.#isOver;
  }

  get hasResults(): boolean {
    return this.results.lines.length > 0;
  }

  begin(show: SlideShow): void {
    this.#show = show;
    this.#play = new LessonPlay(this.lesson, this.#state, this.#acts(show), (news) =>
      this.onNews(news),
    );
    show.onEnter = (slide) => {
      this.offered = '';
      this.#play?.enter(slide);
    };
    this.#play.begin();
    this.#play.enter(show.slide);
  }

  /** Goes back to the first slide as if nobody had been here. A course keeps what it has. */
  restart(): void {
    this.#told = this.record();
    this.#play?.stop();
    this.#state = beginPlay(this.lesson);
    this.#isOver = false;
    this.effects = {};
    const show = this.#show;
    if (!show) return;
    show.onEnter = () => {};
    show.first();
    this.begin(show);
  }

  showResults(): void {
    if (this.hasResults) this.#isOver = true;
  }

  /** Back or on, as the arrows of the player go. */
  step(by: number): void {
    if (by < 0) this.#show?.previous();
    else if (this.#show?.hasNext) this.#show.next();
    else this.showResults();
  }

  hideResults(): void {
    this.#isOver = false;
  }

  /** What the next visit needs, and a course is told. */
  record(): PlayRecord {
    const now = recordOf(this.lesson, this.#state);
    const { score, results } = this.#told;
    return { ...now, score: Math.max(score, now.score), results: { ...results, ...now.results } };
  }

  /** What a slide asks now. */
  blocksOf(slide: number): SlideBlock[] {
    return this.#deck
      .interactiveObjects(slide)
      .filter(({ id, kind }) => isLiveKind(kind) && !this.#state.hidden[id]);
  }

  /** What the variable has that a gauge follows. */
  amountOf({ gauge }: SlideBlock): number | undefined {
    const name = gauge?.bindVar ?? '';
    const value = Object.hasOwn(this.#state.vars, name) ? this.#state.vars[name] : undefined;
    return value === undefined ? undefined : Number(value) || 0;
  }

  /** The shapes of a slide that rules have hidden. */
  hiddenShapes(slide: number): number[] {
    const uid = `${this.#deck.slideUidAt(slide)}/`;
    return Object.entries(this.#state.hidden).flatMap(([target, hidden]) =>
      hidden && target.startsWith(uid) ? Number(target.slice(uid.length)) : [],
    );
  }

  /** The address of a picture that a block names: one of the web, or one that the deck holds. */
  picture = (source: string): Promise<string | undefined> => {
    if (/^(https:|data:image\/)/i.test(source)) return Promise.resolve(source);
    const known = this.#pictures.get(source) ?? this.#read(source);
    this.#pictures.set(source, known);
    return known;
  };

  free(): void {
    this.#play?.stop();
    for (const picture of this.#pictures.values()) {
      void picture.then((address) => address && URL.revokeObjectURL(address));
    }
  }

  async #read(name: string): Promise<string | undefined> {
    const type = mediaTypeOf(name);
    const bytes = type === undefined ? null : await this.#deck.mediaBytes(name).catch(() => null);
    if (!bytes || type === undefined) return undefined;
    return URL.createObjectURL(new Blob([new Uint8Array(bytes)], { type }));
  }

  #acts(show: SlideShow): PlayerActs {
    const go = (slide: number | undefined) => {
      if (slide !== undefined && slide >= 0 && slide < this.#deck.slideCount) show.goTo(slide);
    };
    const draw = (target: string, effect: BlockEffect, ms: number) => {
      this.effects[target] = effect;
      const drawn = this.effects[target];
      setTimeout(() => {
        if (this.effects[target] === drawn) this.effects[target] = undefined;
      }, ms);
    };
    return {
      goToSlide: go,
      goToSlideId: (id) => go(show.destination({ goto: id })),
      nextSlide: () => go(show.destination({ jump: 'next' })),
      prevSlide: () => go(show.destination({ jump: 'previous' })),
      flash: (target, colour, ms) => {
        const durationMs = Math.min(10_000, ms || FLASH_MS);
        const effect = { kind: 'flash' as const, color: colour.replace(/^#/, ''), durationMs };
        draw(target, effect, durationMs);
      },
      shake: (target, intensity) => draw(target, { kind: 'shake', intensity }, SHAKE_MS),
      burst: (colour, count, target) => {
        const block = this.blocksOf(show.slide).find(({ id }) => id === target);
        const burst = burstOf({ colour, count, block, slide: this.#deck.slideSize() });
        this.bursts = [...this.bursts, burst];
        setTimeout(() => {
          this.bursts = this.bursts.filter((one) => one !== burst);
        }, BURST_MS);
      },
      playSound: (name) => void this.#sound(name),
      openUrl: (address, newTab) => {
        if (!isPageAddress(address)) return;
        if (!newTab && !this.#staysOnPage) location.assign(address);
        // Browsers open tabs only for somebody who has just clicked.
        else if (navigator.userActivation?.isActive) open(address, '_blank', 'noreferrer');
        else this.offered = address;
      },
    };
  }

  async #sound(name: string): Promise<void> {
    const address = await this.picture(name);
    // Some browsers play nothing until somebody has clicked; the lesson goes on without it.
    if (address !== undefined) await new Audio(address).play().catch(() => {});
  }
}
