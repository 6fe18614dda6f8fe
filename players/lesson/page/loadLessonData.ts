declare global {
  /** Set by pages that hand the lesson in by code. */
  var __FLOW_DATA__: unknown;
}

/** The lesson that the page holds, is given, or is pointed at by "?lesson=". Rejects when there is none. */
export async function loadLessonData(): Promise<unknown> {
  const within = heldInPage();
  if (within) return JSON.parse(within);
  if (globalThis.__FLOW_DATA__) return globalThis.__FLOW_DATA__;
  const address = askedAddress();
  if (address === null) {
    throw new Error(
      'No lesson data found. Provide embedded JSON, window.__FLOW_DATA__, or ?lesson=url',
    );
  }
  const answer = await fetch(address);
  if (!answer.ok) throw new Error(`Failed to load lesson from ${address}: ${answer.status}`);
  return answer.json();
}

/** Where the files of the lesson lie: beside it when it was fetched, else beside the page. */
export function lessonFolder(): string {
  const address = heldInPage() || globalThis.__FLOW_DATA__ ? null : askedAddress();
  return new URL('.', new URL(address ?? '', document.baseURI)).href;
}

export function showLoadError(container: Element, error: unknown): void {
  const page = container.ownerDocument;
  const view = page.createElement('div');
  view.style.cssText =
    'margin: 20vh auto; max-width: 40rem; padding: 1rem; color: #b91c1c; font-family: system-ui, sans-serif; text-align: center; overflow-wrap: anywhere';
  const heading = page.createElement('h1');
  heading.textContent = 'Failed to load lesson';
  const reason = page.createElement('p');
  reason.textContent = error instanceof Error ? error.message : 'Unknown error';
  view.append(heading, reason);
  container.replaceChildren(view);
}

const heldInPage = () => document.getElementById('lesson-data')?.textContent.trim() ?? '';
const askedAddress = () => new URLSearchParams(location.search).get('lesson');
