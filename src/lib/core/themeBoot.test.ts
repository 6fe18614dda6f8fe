import { readFileSync } from 'node:fs';
import { runInNewContext } from 'node:vm';
import { expect, test } from 'vitest';

const script = readFileSync(new URL('../../../static/theme-boot.js', import.meta.url), 'utf8');
const zone = `dovrane_tz=${encodeURIComponent(Intl.DateTimeFormat().resolvedOptions().timeZone)}`;

interface Visit {
  cookie?: string;
  storage?: Record<string, string> | null;
  address?: string;
  language?: string;
  server?: boolean;
  /** What a browser says that can name its zone without a date formatter. */
  zoneId?: string;
}

/** Runs the boot script in the head of a page, and answers what it left there. */
function boot({
  cookie = zone,
  storage = {},
  address = '/',
  language = 'nl',
  server,
  zoneId,
}: Visit) {
  const root = { lang: 'fr', dataset: { ...(server && { locale: 'server' }) } };
  const document = { documentElement: root, cookie };
  runInNewContext(script, {
    Temporal: zoneId && { Now: { timeZoneId: () => zoneId } },
    document,
    navigator: { language },
    location: new URL(address, 'https://dovrane.example'),
    URLSearchParams,
    localStorage: {
      getItem(key: string) {
        if (storage === null) throw new Error('storage is refused');
        return storage[key] ?? null;
      },
    },
  });
  return { theme: Reflect.get(root.dataset, 'theme'), lang: root.lang, cookie: document.cookie };
}

test.each<[Visit, string | undefined]>([
  [{ cookie: 'a=b; dovrane_theme=dark', storage: { 'dovrane.theme': 'light' } }, 'dark'],
  [{ storage: { 'dovrane.theme': 'system' } }, 'system'],
  [{ storage: { 'dovrane.theme': 'sepia' } }, undefined],
  [{ storage: { 'dovrane.theme': 'dark' }, server: true }, undefined],
  [{ cookie: 'dovrane_theme=dark', server: true }, 'dark'],
  [{ storage: null }, undefined],
])('%o is drawn in the theme %s', (visit, theme) => {
  expect(boot(visit).theme).toBe(theme);
});

const stored = (locale: string) => ({ 'dovrane.web.config': JSON.stringify({ locale }) });

test.each<[Visit, string]>([
  [{ address: '/?lang=PT-br', storage: stored('it'), language: 'de' }, 'pt'],
  [{ storage: stored('it'), language: 'de' }, 'it'],
  [{ storage: stored('EN'), language: 'de-CH' }, 'de'],
  [{ storage: stored('system'), language: 'pt-BR' }, 'pt'],
  [{ language: 'nl' }, 'fr'],
  [{ address: '/?lang=de', server: true }, 'fr'],
])('%o is marked with the language %s', (visit, lang) => {
  expect(boot(visit).lang).toBe(lang);
});

test('the zone is noted when it changes, whatever else fails', () => {
  expect(boot({ cookie: 'dovrane_tz=Mars', storage: null }).cookie).toBe(
    `${zone}; Path=/; Max-Age=31536000; SameSite=Lax; Secure`,
  );
  expect(boot({ cookie: `a=b; ${zone}` }).cookie).toBe(`a=b; ${zone}`);
  expect(boot({ zoneId: 'Asia/Tokyo' }).cookie).toMatch(/^dovrane_tz=Asia%2FTokyo;/);
});
