import type { SnapshotPresentation } from '@dovrane/engines/deck/snapshot/snapshotPresentation.ts';
import { recordIn, textIn } from '@dovrane/engines/lessons/kinds/members.ts';
import { chaptersIn } from '@dovrane/engines/lessons/playing/lesson.ts';
import type { PlayNews } from '@dovrane/engines/lessons/playing/playNews.ts';
import type { VarValue } from '@dovrane/engines/lessons/rules/values.ts';
import type { DeckLesson } from '../lesson/deckLesson.svelte.ts';
import { slideWords } from '../playing/slideWords.ts';
import type { LogEntry } from './entries.ts';

const MOST_ENTRIES = 500;

export interface SlideStats {
  slide: number;
  title: string;
  visited: boolean;
  completed: boolean;
  enterCount: number;
  /** Points earned there. */
  score: number;
}

export interface ChapterStats {
  id: string;
  label: string;
  slides: number;
  visited: boolean;
  completed: boolean;
  /** From 0 to 1. */
  progress: number;
}

/** What the variables and rules of a deck are doing while it is played. */
export class Inspector {
  log = $state.raw<readonly LogEntry[]>([]);
  /** Nothing is written down meanwhile. */
  paused = $state(false);
  current = $state(0);
  readonly #entered = $state<Record<number, number>>({});
  readonly #deck: SnapshotPresentation;
  readonly #lesson: DeckLesson;
  readonly #begun = performance.now();
  #last = 0;

  constructor(deck: SnapshotPresentation, lesson: DeckLesson) {
    this.#deck = deck;
    this.#lesson = lesson;
    lesson.onNews = (news) => this.#note(news);
  }

  get vars(): [string, VarValue][] {
    return Object.entries(this.#lesson.state.vars);
  }

  get slides(): SlideStats[] {
    const { visited, completedSlides, blocks } = this.#lesson.state;
    return this.#lesson.lesson.slides.map((asked, slide) => ({
      slide,
      title: this.titleOf(slide),
      visited: visited.includes(slide),
      completed: completedSlides.includes(slide),
      enterCount: this.#entered[slide] ?? 0,
      score: asked.blocks.reduce(
        (sum, { id, points }) => sum + (blocks[id]?.isEarned ? points : 0),
        0,
      ),
    }));
  }

  get chapters(): ChapterStats[] {
    const { visited, completedChapters } = this.#lesson.state;
    const { lesson } = this.#lesson;
    return chaptersIn(lesson).map(({ id, slides }, at) => {
      const seen = slides.filter((slide) => visited.includes(slide)).length;
      return {
        id,
        label: textIn(recordIn(lesson.chapters[at])['name']),
        slides: slides.length,
        visited: seen > 0,
        completed: completedChapters.includes(at),
        progress: slides.length > 0 ? seen / slides.length : 0,
      };
    });
  }

  titleOf(slide: number): string {
    const [first = ''] = slideWords(this.#deck.sceneOf(slide), () => undefined);
    return [slide + 1, first].filter(Boolean).join('. ');
  }

  clearLog(): void {
    this.log = [];
  }

  #note(news: PlayNews): void {
    let enterCount = 0;
    if (news.kind === 'slide_enter') {
      this.current = news.slide;
      enterCount = (this.#entered[news.slide] ?? 0) + 1;
      this.#entered[news.slide] = enterCount;
    }
    if (this.paused) return;
    const entry = {
      ...news,
      enterCount,
      id: (this.#last += 1),
      at: performance.now() - this.#begun,
    };
    this.log = [...this.log.slice(1 - MOST_ENTRIES), entry];
  }
}
