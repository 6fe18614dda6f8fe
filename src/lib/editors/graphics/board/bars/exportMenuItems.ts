import type { MenuItemRecord } from '@dovrane/ui/menus/record.ts';
import { t } from '#lib/core/translate.svelte.ts';

export interface ExportMenuState {
  formats: readonly { id: string; label: string }[];
  format: string;
  setFormat(id: string): void;
  run(): void;
  /** Of which board the formats are. */
  board?: string;
  /** Exports of everything. */
  all?: readonly { label: string; run(): void }[];
  allHeading?: string;
  scale?: { values: readonly number[]; value: number; set(value: number): void };
  transparent?: { value: boolean; toggle(): void };
}

/** With `runOnPick` whoever picks a format has it at once. */
export function exportMenuItems(
  state: ExportMenuState,
  { runOnPick = false } = {},
): MenuItemRecord[] {
  const {
    formats,
    format,
    setFormat,
    run,
    board,
    all = [],
    allHeading,
    scale,
    transparent,
  } = state;
  const first = (at: number, heading: string | undefined) => (at === 0 ? heading : undefined);
  return [
    ...formats.map(({ id, label }, at) => ({
      id,
      label,
      heading: first(at, board ?? t('common.format')),
      ...(!runOnPick && { checked: id === format, keepsOpen: true }),
      onclick: () => {
        setFormat(id);
        if (runOnPick) run();
      },
    })),
    ...all.map((entry, at) => ({
      label: entry.label,
      heading: first(at, allHeading),
      onclick: () => entry.run(),
    })),
    ...(scale?.values ?? []).map((value, at) => ({
      id: `scale-${value}`,
      label: `${value}×`,
      heading: first(at, t('common.scale')),
      checked: value === scale?.value,
      keepsOpen: true,
      onclick: () => scale?.set(value),
    })),
    ...(transparent
      ? [
          {
            label: t('canvas.transparentBg'),
            checked: transparent.value,
            multiple: true,
            separator: true,
            keepsOpen: true,
            onclick: () => transparent.toggle(),
          },
        ]
      : []),
  ];
}
