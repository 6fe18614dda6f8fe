/** Makes a block readable on a dark ground, whatever its theme says. */
export const DARK_BLOCK_OVERRIDES: Readonly<Record<string, string>> = {
  '--dv-old-surface': '#151310',
  '--dv-old-surface-alt': '#1b1813',
  '--dv-old-surface-muted': '#201c16',
  '--dv-old-text': '#f4f1ea',
  '--dv-old-text-secondary': '#d3ccbd',
  '--dv-old-text-muted': '#9a927f',
  '--dv-old-border': '#322c20',
  '--dv-old-border-strong': '#453d2e',
  // What older lessons call them.
  '--color-old-surface': '#151310',
  '--color-surface-alt': '#1b1813',
  '--color-surface-muted': '#201c16',
  '--color-text': '#f4f1ea',
  '--color-text-secondary': '#d3ccbd',
  '--color-text-muted': '#9a927f',
  '--color-border': '#322c20',
  '--color-border-strong': '#453d2e',
  '--shadow-card': '0 1px 3px rgba(0,0,0,.5), 0 1px 2px -1px rgba(0,0,0,.4)',
  '--shadow-card-hover': '0 4px 6px -1px rgba(0,0,0,.55), 0 2px 4px -2px rgba(0,0,0,.4)',
  '--shadow-elevated': '0 10px 15px -3px rgba(0,0,0,.6), 0 4px 6px -4px rgba(0,0,0,.45)',
};
