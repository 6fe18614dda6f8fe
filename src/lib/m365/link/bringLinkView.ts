import { fetchFrom } from '#lib/area/fetchFrom.ts';
import { filesTexts } from '../filesTexts.ts';

/** What shows a link of the library, with its words. */
export const bringLinkView = () => fetchFrom({ texts: filesTexts }, () => import('./panelView.ts'));
