import type { ArtifactStage } from '#lib/artifacts/stage.ts';
import { openSheets } from './stage/openSheets.ts';
import SheetStage from './stage/SheetStage.svelte';

/** Where workbooks are calculated in. */
const sheetStage: ArtifactStage = { open: openSheets, Stage: SheetStage };
export default sheetStage;
