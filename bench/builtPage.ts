import { join } from 'node:path';
import { svelte } from '@sveltejs/vite-plugin-svelte';
import tailwindcss from '@tailwindcss/vite';
import type { Browser, Page } from 'playwright';
import { build } from 'vite';

export interface BuiltPage {
  script: string;
  styles: string;
}

/** Builds a module that draws, with the style sheets; what it exports then stands in the global `name`. */
export async function buildPage(entry: string, name: string): Promise<BuiltPage> {
  const built = await build({
    configFile: false,
    logLevel: 'error',
    plugins: [tailwindcss(), svelte({ configFile: false })],
    build: { write: false, lib: { entry, name, formats: ['iife'] } },
  });
  const page = { script: '', styles: '' };
  for (const file of Array.isArray(built) ? (built[0]?.output ?? []) : []) {
    if (file.type === 'chunk') page.script = `${file.code}; globalThis.${name} = ${name};`;
    else if (file.fileName.endsWith('.css')) page.styles = String(file.source);
  }
  return page;
}

export async function openPage(browser: Browser, { script, styles }: BuiltPage): Promise<Page> {
  const page = await browser.newPage();
  await page.setContent('<!doctype html><title>Figures</title>');
  if (styles) await page.addStyleTag({ content: styles });
  await page.evaluate(script);
  return page;
}

/** A page with an address, as digests are only to be had there, and with the letters of slides. */
export async function openSlidePage(browser: Browser, script: string): Promise<Page> {
  const page = await browser.newPage();
  await page.route('http://localhost/**', (route) => {
    const { pathname } = new URL(route.request().url());
    if (pathname === '/')
      return route.fulfill({ contentType: 'text/html', body: '<!doctype html>' });
    return route.fulfill({ path: join(import.meta.dirname, '../static/slides', pathname) });
  });
  await page.goto('http://localhost/');
  await page.evaluate(script);
  return page;
}
