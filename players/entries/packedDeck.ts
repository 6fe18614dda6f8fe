import './packedDeck.css';
import { DEFAULT_LOCALE, normalizeLocale } from '@dovrane/ui/languages/locale.ts';
import { mount } from 'svelte';
import { findCourseHost } from '../course/courseHost.ts';
import DeckPlayerModal from '../deck/DeckPlayerModal.svelte';
import { packedDeck } from '../deck/packedDeck.ts';

// The page of a deck that somebody took along. It is built as one classic script with its styles within, so that it also runs
// from a folder on a disk, where its fonts lie too.

globalThis.__DV_FONT_BASE = '.';

const locale = normalizeLocale(document.documentElement.lang) ?? DEFAULT_LOCALE;
// Only a course has something to go back to.
const onclose = findCourseHost(window)?.leave;
mount(DeckPlayerModal, { target: document.body, props: { source: packedDeck(), locale, onclose } });
