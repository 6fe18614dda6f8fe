import { loadProgramEditor } from '#lib/programs/loadProgramEditor.ts';
import type { PageLoad } from './$types.js';

export const load: PageLoad = (event) => loadProgramEditor(event, event.params.id);
