import type { Dictionary } from '@dovrane/ui/languages/translation.ts';
import { glob } from 'node:fs/promises';
import { join } from 'node:path';
import type { BrowserContext } from '@playwright/test';

declare global {
  interface Window {
    tellShownKey(key: string): void;
  }
}

/**
 * Collects the keys that pages show in place of a text, if only for a moment: the page did not bring
 * the texts of the area that speaks there.
 */
export async function watchShownKeys(context: BrowserContext): Promise<ReadonlySet<string>> {
  const shown = new Set<string>();
  await context.exposeBinding('tellShownKey', (_, key: string) => void shown.add(key));
  await context.addInitScript(watchPage, await everyKey());
  return shown;
}

/** Runs in the page. */
function watchPage(keys: string[]): void {
  const known = new Set(keys);
  const look = (text: string | null) => {
    const key = text?.trim() ?? '';
    if (known.has(key)) window.tellShownKey(key);
  };
  const read = (node: Node) => {
    if (node instanceof Element) for (const { value } of node.attributes) look(value);
    else look(node.nodeValue);
    for (const child of node.childNodes) read(child);
  };
  const watcher = new MutationObserver((changes) => {
    for (const { type, target, attributeName, addedNodes } of changes) {
      if (type === 'childList') for (const node of addedNodes) read(node);
      else if (target instanceof Element) look(target.getAttribute(attributeName ?? ''));
      else look(target.nodeValue);
    }
  });
  const every = { subtree: true, childList: true, characterData: true, attributes: true };
  watcher.observe(document, every);
}

let keys: Promise<string[]> | undefined;

/** As French has them, which has them all. */
function everyKey(): Promise<string[]> {
  return (keys ??= readKeys());
}

async function readKeys(): Promise<string[]> {
  const source = join(import.meta.dirname, '..');
  const places = ['src/lib/**/texts/fr.ts', 'players/words/fr.ts'];
  const files = await Array.fromAsync(glob(places, { cwd: source }));
  const modules = await Promise.all(files.map((file) => import(join(source, file))));
  return modules.flatMap((module) => keysOf(module.default ?? module.fr));
}

function keysOf(dictionary: Dictionary, group = ''): string[] {
  return Object.entries(dictionary).flatMap(([name, entry]) =>
    typeof entry === 'string' ? [group + name] : keysOf(entry, `${group}${name}.`),
  );
}
