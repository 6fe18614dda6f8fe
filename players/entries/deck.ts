import '@dovrane/ui/styles.css';
import { DEFAULT_LOCALE, normalizeLocale } from '@dovrane/ui/languages/locale.ts';
import { mount } from 'svelte';
import DeckPlayerModal from '../deck/DeckPlayerModal.svelte';
import { pptxSource } from '../deck/pptxSource.ts';

// A page of its own that plays the presentation beside it: `<html lang="de" data-deck="deck.pptx">`.

const { lang, dataset } = document.documentElement;
const file = await fetch(dataset['deck'] ?? 'deck.pptx');
const source = await pptxSource(new Uint8Array(await file.arrayBuffer()));
mount(DeckPlayerModal, {
  target: document.body,
  props: { source, locale: normalizeLocale(lang) ?? DEFAULT_LOCALE },
});
