import type { Page } from 'playwright';

const LETTERS = 30;

/** How long each letter of one person takes until the other sees it in the element, in milliseconds. */
export async function lettersAcross(one: Page, other: Page, element: string): Promise<number[]> {
  const taken: number[] = [];
  for (let letter = 0; letter < LETTERS; letter += 1) {
    const mark = `<${letter} ${performance.now()}>`;
    const seen = other.waitForFunction(
      ({ mark, element }) => {
        const text = document.querySelector(element)?.textContent;
        return text?.includes(mark) && performance.timeOrigin + performance.now();
      },
      { mark, element },
      { polling: 'raf' },
    );
    const typed = await one.evaluate((mark) => {
      const at = performance.timeOrigin + performance.now();
      document.execCommand('insertText', false, mark);
      return at;
    }, mark);
    taken.push(Number(await (await seen).jsonValue()) - typed);
  }
  return taken;
}
