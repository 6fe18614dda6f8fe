// Runs from the head of the page, before the first paint and before any module: the theme, the
// language and the reader's time zone must be right from the start. Each step stands for itself.
'use strict';
{
  const root = document.documentElement;
  const stampedByServer = root.dataset.locale === 'server';

  for (const step of [stampTheme, stampLanguage, noteZone]) {
    try {
      step();
    } catch {
      // Storage may be refused or hold nonsense; the application puts it right once it runs.
    }
  }

  function stampTheme() {
    const cookie = /(?:^|;\s*)dovrane_theme=([a-z]+)/.exec(document.cookie)?.[1];
    const theme = cookie ?? (stampedByServer ? null : localStorage.getItem('dovrane.theme'));
    if (['dark', 'light', 'system'].includes(theme)) root.dataset.theme = theme;
  }

  function stampLanguage() {
    if (stampedByServer) return;
    const language =
      known(firstPart(new URLSearchParams(location.search).get('lang'))) ??
      known(JSON.parse(localStorage.getItem('dovrane.web.config'))?.locale) ??
      known(firstPart(navigator.language));
    if (language) root.lang = language;
  }

  function noteZone() {
    // The first date formatter of a page takes longer to make than all the rest here.
    const zone =
      globalThis.Temporal?.Now.timeZoneId() ?? Intl.DateTimeFormat().resolvedOptions().timeZone;
    const cookie = `dovrane_tz=${encodeURIComponent(zone)}`;
    if (!zone || document.cookie.split('; ').includes(cookie)) return;
    const secure = location.protocol === 'https:' ? '; Secure' : '';
    document.cookie = `${cookie}; Path=/; Max-Age=31536000; SameSite=Lax${secure}`;
  }

  function known(language) {
    return ['en', 'fr', 'it', 'de', 'es', 'pt'].find((code) => code === language);
  }

  function firstPart(tag) {
    return (tag ?? '').split('-')[0].toLowerCase();
  }
}
