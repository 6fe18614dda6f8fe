import '@dovrane/ui/styles.css';
import type { DeckSnapshot } from '@dovrane/engines/deck/snapshot/deckSnapshot.ts';
import { slideInteractiveObjects } from '@dovrane/engines/deck/snapshot/slideInteractiveObjects.ts';
import DeckPlayerModal from '@dovrane/players/deck/DeckPlayerModal.svelte';
import { mount, unmount } from 'svelte';

const QUESTION = {
  kind: 'mcq',
  question: 'What pulls the water up, and why does it come twice a day?',
  options: [{ text: 'The moon', correct: 1 }, { text: 'The wind' }, { text: 'The ships' }],
};

/** How long somebody waits for the result of an answer that so many rules wait for, in milliseconds. */
export function answering(rules: number): Promise<number> {
  const events = Array.from({ length: rules }, () => ({
    trigger: 'validated',
    conditions: [{ kind: 'var', name: 'count', cmp: 'ge', value: '0' }],
    actions: [{ kind: 'setVar', name: 'count', op: 'add', value: 1 }],
  }));
  const vars = [{ name: 'count', kind: 'number', initial: '0' }];
  return played(deckOf([[QUESTION]], { vars, events }), async () => {
    await until('.ib-opt');
    press('.ib-opt');
    await until('.ib-submit:enabled');
    const begun = performance.now();
    press('.ib-submit');
    await until('.ib-result-line');
    return performance.now() - begun;
  });
}

/** How long it takes until a slide with so many questions stands, each fitted into its box, in milliseconds. */
export function entering(count: number): Promise<number> {
  const questions = Array.from({ length: count }, () => QUESTION);
  return played(deckOf([[QUESTION], questions]), async () => {
    await until('.ib');
    const begun = performance.now();
    dispatchEvent(new KeyboardEvent('keydown', { key: 'PageDown' }));
    await until('.ib[style*="--ib-fit"]', count);
    return performance.now() - begun;
  });
}

async function played(deck: DeckSnapshot, use: () => Promise<number>): Promise<number> {
  const source = { deckJson: async () => JSON.stringify(deck), assetBytes: async () => null };
  const player = mount(DeckPlayerModal, { target: document.body, props: { source, locale: 'en' } });
  const time = await use();
  await unmount(player);
  return time;
}

const press = (selector: string) => document.querySelector<HTMLElement>(selector)?.click();

/** Until so many have been painted. */
async function until(selector: string, count = 1): Promise<void> {
  do {
    await new Promise((done) => requestAnimationFrame(() => setTimeout(done)));
  } while (document.querySelectorAll(selector).length < count);
}

/** Slides with their blocks in rows of four. */
function deckOf(slides: object[][], lesson: Partial<DeckSnapshot> = {}): DeckSnapshot {
  return {
    cx: 1600,
    cy: 900,
    aspect: 9 / 16,
    slides: slides.map((blocks, slide) => {
      const uid = `u${slide}`;
      const shapes = blocks.map((_, at) => {
        const [x, y] = [400 * (at % 4), 300 * Math.floor(at / 4)];
        return { id: at, x, y, w: 390, h: 290 };
      });
      const records = blocks.map((block, at) => {
        return { ...block, id: `${uid}-${at}`, link: `${uid}/${at}` };
      });
      const found = slideInteractiveObjects(JSON.stringify(records), { shapes }, uid);
      return { scene: { shapes }, uid, notes: '', anims: [], blocks: found };
    }),
    fonts: [],
    chapters: [],
    vars: [],
    events: [],
    design: null,
    ...lesson,
  };
}
