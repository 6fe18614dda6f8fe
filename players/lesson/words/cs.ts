import { inOrder } from './inOrder.ts';

export const cs = inOrder(`
Přejít k obsahu lekce
Zobrazit nebo skrýt navigaci
Navigace lekce
Zavřít navigaci
Obsah
Titulní strana
Oddíl {n}: {title}
Oddíl {n} z {total}: {title}
Oddíl {n} z {total}
Přejít na oddíl {n}
Předchozí
Další
Pokračovat na: {title}
min
oddíl
oddílů
Autor
Organizace
Délka
Kvíz
Tento oddíl zatím nemá žádný obsah.
Zbývá {n} otázka
Zbývající otázky: {n}
 pro pokračování
Hotovo
Lekce dokončena
Přeskočit
Zbývající čas
Čtený text oddílu
Přehrát čtený text
Pozastavit čtený text
Více →
Zavřít
Osvědčení o absolvování
Tímto se potvrzuje, že
Účastník
úspěšně absolvoval(a)
Celkový výsledek
Vydal
Datum
Stáhnout PDF
Informace
Tip
Upozornění
Nebezpečí
Zdroje
Kopírovat
Zkopírováno
Pokračovat
Zobrazit přepis
Skrýt přepis
Tvůj prohlížeč neumí toto video přehrát.
Titulky
Přejít na obrázek {n}
Přehrát
Pozastavit
Odhalit
Odhalit kliknutím
Srovnání před / po
(žádné údaje)
Sem napiš své myšlenky…
Vlastní myšlenky
{len} / {min} znaků
Zkontrolovat odpověď
Zkusit znovu
Správně!
Něco je správně
Ne úplně
Doplnit
Spojit
Seřadit
Otázka
Mezera k doplnění
— Vybrat —
Tvá odpověď…
Kategorie
Spoj položky, které k sobě patří
Obrázek ke spojení
Posunout nahoru
Posunout dolů
Vyber všechny správné odpovědi
Ano
Ne
Pravda
Nepravda
Vysvětlení
{n} bodů oproti úvodnímu testu
Stáhnout
Otočit kliknutím
Žádná data k zobrazení
Vykresluje se {kind}…
Diagram není k dispozici ({kind}).
Nalezeno {n} / {total}
Děkujeme za názor
`);
