import type { ArtifactStage } from '#lib/artifacts/stage.ts';
import GraphicStage from './stage/GraphicStage.svelte';
import { openGraphic } from './stage/openGraphic.ts';

/** Where graphics are drawn. */
const graphicStage: ArtifactStage = { open: openGraphic, Stage: GraphicStage };
export default graphicStage;
