/** What the toast says of itself. */
export type PlainTone = 'info' | 'error' | 'success';

const GROUNDS: Record<PlainTone, string> = {
  info: '#2f2a24',
  error: '#b23b3b',
  success: '#2e6b4f',
};

const FADE_MS = 220;
const GONE_MS = 260;

export interface PlainToastAction {
  label: string;
  onClick(): void;
}

/** A toast for editors that also stand where there is no design system. 0 keeps it until it is closed. */
export function plainToast(
  text: string,
  tone: PlainTone = 'info',
  durationMs = 3400,
  action?: PlainToastAction,
): { close(): void } {
  if (typeof document === 'undefined') return { close: () => {} };
  const box = document.createElement('div');
  box.setAttribute('role', tone === 'error' ? 'alert' : 'status');
  const isStill = matchMedia('(prefers-reduced-motion: reduce)').matches;
  Object.assign(box.style, {
    position: 'fixed',
    insetInline: '0',
    bottom: '22px',
    zIndex: '2147483647',
    display: 'flex',
    gap: '16px',
    alignItems: 'center',
    width: 'fit-content',
    maxWidth: 'min(90vw, 440px)',
    marginInline: 'auto',
    padding: '10px 16px',
    borderRadius: '10px',
    color: '#fff',
    background: GROUNDS[tone],
    font: '14px/1.4 system-ui, sans-serif',
    transition: isStill ? 'none' : `opacity ${FADE_MS}ms, translate ${FADE_MS}ms`,
  });
  const hide = () => Object.assign(box.style, { opacity: '0', translate: '0 8px' });
  const words = document.createElement('span');
  words.textContent = text;
  box.append(words);

  let isClosed = false;
  const close = () => {
    if (isClosed) return;
    isClosed = true;
    hide();
    setTimeout(() => box.remove(), GONE_MS);
  };
  if (action) box.append(buttonOf(action, close));

  hide();
  document.body.append(box);
  // The browser has to know the hidden state before it can fade from there.
  void box.offsetWidth;
  Object.assign(box.style, { opacity: '1', translate: 'none' });
  if (durationMs > 0) setTimeout(close, durationMs);
  return { close };
}

function buttonOf({ label, onClick }: PlainToastAction, close: () => void): HTMLButtonElement {
  const button = document.createElement('button');
  button.type = 'button';
  button.textContent = label;
  Object.assign(button.style, {
    minHeight: '32px',
    border: '0',
    color: 'inherit',
    background: 'none',
    font: 'inherit',
    fontWeight: '600',
    textDecoration: 'underline',
    cursor: 'pointer',
  });
  button.addEventListener('click', () => {
    onClick();
    close();
  });
  return button;
}
