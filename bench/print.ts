import { readdir } from 'node:fs/promises';
import { join } from 'node:path';
import { chromium } from 'playwright';
import type { Figure, Topic } from './figures.ts';

// Prints the figures of every topic in this folder, or of those that were named: `npm run bench -- goals lists`.
// They inform, so what cannot be measured fails nothing.

const files = (await readdir(import.meta.dirname))
  .filter((file) => file.endsWith('.ts') && file !== 'print.ts')
  .toSorted();
const asked = process.argv.slice(2).map((name) => `${name}.ts`);
const unknown = asked.filter((file) => !files.includes(file));
if (unknown.length > 0) {
  console.error(`There is no bench/${unknown.join(', bench/')}.`);
  process.exit(1);
}

const browser = await chromium.launch({ executablePath: process.env['DOVRANE_CHROMIUM'] ?? '' });
for (const file of asked.length > 0 ? asked : files) {
  const topic = await topicIn(file);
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
