import { inOrder } from './inOrder.ts';

export const da = inOrder(`
Gå til lektionens indhold
Vis eller skjul navigation
Lektionens navigation
Luk navigation
Indholdsfortegnelse
Forside
Sektion {n}: {title}
Sektion {n} af {total}: {title}
Sektion {n} af {total}
Gå til sektion {n}
Forrige
Næste
Fortsæt til: {title}
min.
sektion
sektioner
Forfatter
Organisation
Varighed
Quiz
Denne sektion har endnu intet indhold.
{n} spørgsmål tilbage
{n} spørgsmål tilbage
 for at fortsætte
Færdig
Lektionen er gennemført
Spring over
Resterende tid
Oplæsning af sektionen
Afspil oplæsning
Sæt oplæsning på pause
Læs mere →
Luk
Kursusbevis
Det bekræftes hermed, at
Deltager
har gennemført
Samlet resultat
Udstedt af
Dato
Hent PDF
Info
Tip
Advarsel
Fare
Kilder
Kopiér
Kopieret
Fortsæt
Vis udskrift
Skjul udskrift
Din browser kan ikke afspille denne video.
Undertekster
Gå til billede {n}
Afspil
Pause
Afslør
Klik for at afsløre
Sammenligning før / efter
(ingen tal angivet)
Skriv dine tanker her…
Egne tanker
{len} / {min} tegn
Tjek svaret
Prøv igen
Rigtigt!
Noget er rigtigt
Ikke helt
Udfyld
Par sammen
Sortér
Spørgsmål
Felt til udfyldning
— Vælg —
Dit svar…
Kategori
Par elementerne sammen
Billede, der skal parres
Flyt op
Flyt ned
Vælg alle rigtige svar
Ja
Nej
Sandt
Falsk
Forklaring
{n} point i forhold til prøven før lektionen
Hent
Klik for at vende
Ingen data at vise
Tegner {kind}…
Diagrammet kan ikke vises ({kind}).
{n} / {total} fundet
Tak for din tilbagemelding
`);
