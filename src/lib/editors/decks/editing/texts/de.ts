import { translationOf } from '@dovrane/ui/languages/translation.ts';
import { joinTexts } from '#lib/core/texts/joinTexts.ts';
import around from './de/around.ts';
import host from './de/host.ts';
import panels from './de/panels.ts';
import review from './de/review.ts';
import ribbon from './de/ribbon.ts';
import stage from './de/stage.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()(
  joinTexts(around, host, panels, review, ribbon, stage),
);
