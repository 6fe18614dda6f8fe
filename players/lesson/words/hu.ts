import { inOrder } from './inOrder.ts';

export const hu = inOrder(`
Ugrás a lecke tartalmához
Navigáció megjelenítése vagy elrejtése
A lecke navigációja
Navigáció bezárása
Tartalomjegyzék
Borító
{n}. szakasz: {title}
{n}. szakasz, összesen {total}: {title}
{n}. szakasz, összesen {total}
Ugrás a(z) {n}. szakaszhoz
Előző
Következő
Tovább ide: {title}
perc
szakasz
szakaszok
Szerző
Szervezet
Időtartam
Kvíz
Ebben a szakaszban még nincs tartalom.
{n} kérdés van hátra
{n} kérdés van hátra
 a folytatáshoz
Kész
A lecke befejeződött
Kihagyás
Hátralévő idő
A szakasz felolvasása
Felolvasás lejátszása
Felolvasás szüneteltetése
Tovább olvasom →
Bezárás
Oklevél a befejezésről
Ezennel igazoljuk, hogy
Résztvevő
sikeresen elvégezte:
Végeredmény
Kiállította
Dátum
PDF letöltése
Információ
Tipp
Figyelem
Veszély
Források
Másolás
Másolva
Folytatás
Átirat megjelenítése
Átirat elrejtése
A böngésződ nem tudja lejátszani ezt a videót.
Feliratok
Ugrás a(z) {n}. képhez
Lejátszás
Szünet
Felfedés
Kattints a felfedéshez
Előtte / utána összehasonlítás
(nincs megadott adat)
Ide írd a gondolataidat…
Saját gondolatok
{len} / {min} karakter
Válasz ellenőrzése
Újra
Helyes!
Egy része helyes
Nem egészen
Kiegészítés
Párosítás
Rendezés
Kérdés
Kitöltendő hely
— Válassz —
A válaszod…
Kategória
Párosítsd az elemeket
Párosítandó kép
Mozgatás fel
Mozgatás le
Jelöld be az összes helyeset
Igen
Nem
Igaz
Hamis
Magyarázat
{n} pont az előzetes teszthez képest
Letöltés
Kattints a megfordításhoz
Nincs megjeleníthető adat
Rajzolás: {kind}…
A diagram nem érhető el ({kind}).
{n} / {total} megtalálva
Köszönjük a visszajelzést
`);
