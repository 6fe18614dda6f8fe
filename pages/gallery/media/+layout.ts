import { artifacts } from '#lib/artifacts/area.ts';
import { bringTexts } from '#lib/core/translate.svelte.ts';
import { collab } from '#lib/collab/area.ts';
import { files } from '#lib/files/area.ts';
import type { LayoutLoad } from './$types.js';

export const load: LayoutLoad = () => bringTexts(artifacts.texts, collab.texts, files.texts);
