import { inOrder } from './inOrder.ts';

export const nb = inOrder(`
Gå til innholdet i leksjonen
Vis eller skjul navigasjon
Navigasjon i leksjonen
Lukk navigasjon
Innholdsfortegnelse
Forside
Del {n}: {title}
Del {n} av {total}: {title}
Del {n} av {total}
Gå til del {n}
Forrige
Neste
Fortsett til: {title}
min
del
deler
Forfatter
Organisasjon
Varighet
Quiz
Denne delen har ikke noe innhold ennå.
{n} spørsmål igjen
{n} spørsmål igjen
 for å fortsette
Ferdig
Leksjonen er fullført
Hopp over
Tid igjen
Opplesing av delen
Spill av opplesing
Sett opplesing på pause
Les mer →
Lukk
Kursbevis
Det bekreftes herved at
Deltaker
har fullført
Sluttresultat
Utstedt av
Dato
Last ned PDF
Info
Tips
Advarsel
Fare
Kilder
Kopier
Kopiert
Fortsett
Vis utskrift
Skjul utskrift
Nettleseren din kan ikke spille av denne videoen.
Teksting
Gå til bilde {n}
Spill av
Pause
Avslør
Klikk for å avsløre
Sammenligning før / etter
(ingen tall oppgitt)
Skriv tankene dine her…
Egne tanker
{len} / {min} tegn
Sjekk svaret
Prøv igjen
Riktig!
Noe er riktig
Ikke helt
Fyll inn
Koble sammen
Sorter
Spørsmål
Felt som skal fylles ut
— Velg —
Svaret ditt…
Kategori
Koble sammen elementene
Bilde som skal kobles
Flytt opp
Flytt ned
Velg alle riktige svar
Ja
Nei
Sant
Usant
Forklaring
{n} poeng sammenlignet med prøven før leksjonen
Last ned
Klikk for å snu
Ingen data å vise
Tegner {kind}…
Diagrammet kan ikke vises ({kind}).
{n} / {total} funnet
Takk for tilbakemeldingen
`);
