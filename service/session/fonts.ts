import { readFile } from 'node:fs/promises';
import { createRequire } from 'node:module';
import type { Hono } from 'hono';
import type { Env } from '../common/service.ts';

const FONTS = ['inter', 'space-grotesk'] as const;
/** The faces are packages of the design system. */
const { resolve } = createRequire(new URL('../../ui/package.json', import.meta.url));

/** The two faces of the pages that the service draws itself. */
export function serveFonts(app: Hono<Env>): void {
  for (const font of FONTS) {
    const file = `@fontsource-variable/${font}/files/${font}-latin-wght-normal.woff2`;
    app.get(`/native/fonts/${font}.woff2`, async (c) =>
      c.body(await readFile(resolve(file)), 200, {
        'Content-Type': 'font/woff2',
        'Cache-Control': 'public, max-age=86400',
      }),
    );
  }
}
