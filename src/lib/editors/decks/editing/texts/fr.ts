import { joinTexts } from '#lib/core/texts/joinTexts.ts';
import around from './fr/around.ts';
import host from './fr/host.ts';
import panels from './fr/panels.ts';
import review from './fr/review.ts';
import ribbon from './fr/ribbon.ts';
import stage from './fr/stage.ts';

export default joinTexts(around, host, panels, review, ribbon, stage);
