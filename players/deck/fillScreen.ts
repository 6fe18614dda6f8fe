/**
 * Fills the screen with the page, so that whoever looks on sees the slide and nothing else. Browsers allow it only within a
 * click: call it there, before anything is fetched. Where one refuses, the player fills the window.
 */
export function fillScreen(): void {
  if (document.fullscreenElement) return;
  document.documentElement.requestFullscreen?.({ navigationUI: 'hide' }).catch(() => {});
}

/**
 * For as long as something fills the screen: tells when the person ends that, by Escape, which pages don't hear then. A film
 * that filled it for a while ends only itself. Answers how to give the screen back.
 */
export function holdScreen(onleft: () => void): () => void {
  const page = document.documentElement;
  let before = document.fullscreenElement;
  const listen = () => {
    const now = document.fullscreenElement;
    if (before === page && !now) onleft();
    before = now;
  };
  document.addEventListener('fullscreenchange', listen);
  return () => {
    document.removeEventListener('fullscreenchange', listen);
    if (document.fullscreenElement) document.exitFullscreen().catch(() => {});
  };
}
