import { readdir } from 'node:fs/promises';
import { join } from 'node:path';
import { chromium } from 'playwright';
import type { Figure, Topic } from './figures.ts';

// Prints the figures of every topic in this folder. They inform, so nothing here fails the run.

const browser = await chromium.launch({ executablePath: process.env['DOVRANE_CHROMIUM'] ?? '' });
for (const file of (await readdir(import.meta.dirname)).toSorted()) {
  const topic = file.endsWith('.ts') && file !== 'print.ts' ? await topicIn(file) : undefined;
  if (topic) await print(file, topic);
}
await browser.close();

async function topicIn(file: string): Promise<Topic | undefined> {
  const module: { default?: Topic } = await import(join(import.meta.dirname, file));
  return module.default;
}

async function print(file: string, topic: Topic) {
  console.log(`\n${file.replace('.ts', '')}`);
  try {
    for (const figure of await topic(browser)) console.log(line(figure));
  } catch (error) {
    console.log(`  not measured: ${error instanceof Error ? error.message : error}`);
  }
}

function line({ name, value, unit, goal }: Figure) {
  const shown = `  ${name.padEnd(50)} ${value.toFixed(value < 10 ? 1 : 0).padStart(8)} ${unit.padEnd(5)}`;
  if (goal === undefined) return shown;
  return `${shown}  ${value <= goal ? '✓' : '✗'} goal: at most ${goal}`;
}
