import type { ArtifactStage } from '../../stage.ts';
import PlainStage from './PlainStage.svelte';
import { PlainText } from './plainText.svelte.ts';

export default {
  open: PlainText.open,
  Stage: PlainStage,
} satisfies ArtifactStage;
