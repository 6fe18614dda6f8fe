import { translationOf } from '@dovrane/ui/languages/translation.ts';
import { joinTexts } from '#lib/core/texts/joinTexts.ts';
import around from './it/around.ts';
import host from './it/host.ts';
import panels from './it/panels.ts';
import review from './it/review.ts';
import ribbon from './it/ribbon.ts';
import stage from './it/stage.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()(
  joinTexts(around, host, panels, review, ribbon, stage),
);
