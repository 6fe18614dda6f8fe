/*
 * Checks this file's share of the gallery, chosen by its address.
 */
import { checkShare } from './checkShare.ts';

checkShare(import.meta.url);
