import { inOrder } from './inOrder.ts';

export const sk = inOrder(`
Prejsť na obsah lekcie
Zobraziť alebo skryť navigáciu
Navigácia lekcie
Zavrieť navigáciu
Obsah
Titulná strana
Oddiel {n}: {title}
Oddiel {n} z {total}: {title}
Oddiel {n} z {total}
Prejsť na oddiel {n}
Predchádzajúce
Ďalšie
Pokračovať na: {title}
min
oddiel
oddielov
Autor
Organizácia
Trvanie
Kvíz
Tento oddiel zatiaľ nemá žiadny obsah.
Zostáva {n} otázka
Zostávajúce otázky: {n}
 na pokračovanie
Hotovo
Lekcia dokončená
Preskočiť
Zostávajúci čas
Čítaný text oddielu
Prehrať čítaný text
Pozastaviť čítaný text
Viac →
Zavrieť
Osvedčenie o absolvovaní
Týmto sa potvrdzuje, že
Účastník
úspešne absolvoval(a)
Celkový výsledok
Vydal
Dátum
Stiahnuť PDF
Informácia
Tip
Upozornenie
Nebezpečenstvo
Zdroje
Kopírovať
Skopírované
Pokračovať
Zobraziť prepis
Skryť prepis
Tvoj prehliadač nedokáže prehrať toto video.
Titulky
Prejsť na obrázok {n}
Prehrať
Pozastaviť
Odhaliť
Odhaliť kliknutím
Porovnanie pred / po
(žiadne údaje)
Sem napíš svoje myšlienky…
Vlastné myšlienky
{len} / {min} znakov
Skontrolovať odpoveď
Skúsiť znova
Správne!
Niečo je správne
Nie celkom
Doplniť
Spojiť
Zoradiť
Otázka
Medzera na doplnenie
— Vybrať —
Tvoja odpoveď…
Kategória
Spoj položky, ktoré k sebe patria
Obrázok na spojenie
Posunúť hore
Posunúť dole
Vyber všetky správne odpovede
Áno
Nie
Pravda
Nepravda
Vysvetlenie
{n} bodov oproti úvodnému testu
Stiahnuť
Otočiť kliknutím
Žiadne údaje na zobrazenie
Vykresľuje sa {kind}…
Diagram nie je k dispozícii ({kind}).
Nájdené {n} / {total}
Ďakujeme za názor
`);
