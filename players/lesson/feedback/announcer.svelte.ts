/** Long enough to be read aloud, and gone before somebody finds it later among the text. */
const CLEAR_AFTER = 5000;

type Timer = ReturnType<typeof setTimeout>;

/** What is said to people who listen to the page. `AnnouncedTexts` holds both texts where assistive technology hears them. */
export class Announcer {
  polite = $state('');
  assertive = $state('');
  private politeTimer: Timer | undefined;
  private assertiveTimer: Timer | undefined;

  /** Waits until something else was read out, unless it may interrupt. */
  push(text: string, { interrupt = false }: { interrupt?: boolean } = {}): void {
    if (!text) return;
    if (interrupt) {
      clearTimeout(this.assertiveTimer);
      this.assertive = text;
      this.assertiveTimer = setTimeout(() => (this.assertive = ''), CLEAR_AFTER);
    } else {
      clearTimeout(this.politeTimer);
      this.polite = text;
      this.politeTimer = setTimeout(() => (this.polite = ''), CLEAR_AFTER);
    }
  }
}

/** One for a page. */
export const announcer = new Announcer();

export const announce = (text: string): void => announcer.push(text);
