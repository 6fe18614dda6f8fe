import { inOrder } from './inOrder.ts';

export const fi = inOrder(`
Siirry oppitunnin sisältöön
Näytä tai piilota valikko
Oppitunnin valikko
Sulje valikko
Sisällysluettelo
Kansi
Osio {n}: {title}
Osio {n}/{total}: {title}
Osio {n}/{total}
Siirry osioon {n}
Edellinen
Seuraava
Jatka kohtaan: {title}
min
osio
osiota
Tekijä
Organisaatio
Kesto
Visa
Tässä osiossa ei ole vielä sisältöä.
{n} kysymys jäljellä
{n} kysymystä jäljellä
 ennen kuin voi jatkaa
Valmis
Oppitunti on suoritettu
Ohita
Aikaa jäljellä
Osion ääneen luettu teksti
Kuuntele teksti
Keskeytä kuuntelu
Lue lisää →
Sulje
Todistus suorituksesta
Täten todistetaan, että
Osallistuja
on suorittanut kurssin
Lopputulos
Myöntäjä
Päivämäärä
Lataa PDF
Tiedoksi
Vinkki
Varoitus
Vaara
Lähteet
Kopioi
Kopioitu
Jatka
Näytä puhe tekstinä
Piilota puhe tekstinä
Selaimesi ei voi toistaa tätä videota.
Tekstitys
Siirry kuvaan {n}
Toista
Keskeytä
Paljasta
Paljasta napsauttamalla
Vertailu ennen / jälkeen
(lukuja ei ole annettu)
Kirjoita ajatuksesi tähän…
Omat ajatukset
{len} / {min} merkkiä
Tarkista vastaus
Yritä uudelleen
Oikein!
Osa on oikein
Ei aivan
Täydennä
Yhdistä
Järjestä
Kysymys
Täydennettävä aukko
— Valitse —
Vastauksesi…
Luokka
Yhdistä toisiinsa kuuluvat
Yhdistettävä kuva
Siirrä ylös
Siirrä alas
Valitse kaikki oikeat
Kyllä
Ei
Tosi
Epätosi
Selitys
{n} pistettä alkutestiin verrattuna
Lataa
Käännä napsauttamalla
Ei näytettäviä tietoja
Piirretään: {kind}…
Kaaviota ei voi näyttää ({kind}).
{n} / {total} löydetty
Kiitos palautteestasi
`);
