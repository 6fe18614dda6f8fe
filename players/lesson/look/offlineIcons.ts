import { iconSetPrefix } from '@dovrane/engines/icons/iconNames.ts';
import type { IconProvider, Outlines } from '@dovrane/engines/icons/outlines.ts';
import * as v from 'valibot';

declare global {
  /** Collections of icons that an exported page brings along. */
  var __DOVRANE_ICONIFY_SUBSET__: unknown;
  var __dovrane_iconify_offline_booted__: boolean | undefined;
}

const size = v.optional(v.number());
const collection = v.object({
  prefix: v.string(),
  width: size,
  height: size,
  icons: v.record(v.string(), v.object({ body: v.string(), width: size, height: size })),
});

const brought = new Map<string, Outlines>();

/** Takes what the page brings along, once; lessons name these icons as the collections do. */
export function bootOfflineIcons(): void {
  if (globalThis.__dovrane_iconify_offline_booted__) return;
  globalThis.__dovrane_iconify_offline_booted__ = true;
  for (const one of Object.values(globalThis.__DOVRANE_ICONIFY_SUBSET__ ?? {})) {
    const read = v.safeParse(collection, one);
    if (!read.success) continue;
    const { prefix, icons, width = 16, height = 16 } = read.output;
    const outlines = Object.entries(icons).map(
      ([name, icon]) => [name, { width, height, ...icon }] as const,
    );
    brought.set(prefix, { ...brought.get(prefix), ...Object.fromEntries(outlines) });
  }
}

export const offlineOutlines = (provider: IconProvider): Outlines =>
  brought.get(iconSetPrefix(provider)) ?? {};
