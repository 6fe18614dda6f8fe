import { inOrder } from './inOrder.ts';

export const nl = inOrder(`
Naar de inhoud van de les
Navigatie tonen of verbergen
Navigatie van de les
Navigatie sluiten
Inhoudsopgave
Omslag
Onderdeel {n}: {title}
Onderdeel {n} van {total}: {title}
Onderdeel {n} van {total}
Naar onderdeel {n}
Vorige
Volgende
Verder naar: {title}
min
onderdeel
onderdelen
Auteur
Organisatie
Duur
Quiz
Dit onderdeel heeft nog geen inhoud.
Nog {n} vraag
Nog {n} vragen
 om verder te gaan
Voltooid
Les voltooid
Overslaan
Resterende tijd
Gesproken tekst van het onderdeel
Gesproken tekst afspelen
Gesproken tekst pauzeren
Lees meer →
Sluiten
Certificaat van voltooiing
Hierbij wordt verklaard dat
Cursist
met succes heeft voltooid:
Eindscore
Uitgegeven door
Datum
PDF downloaden
Info
Tip
Waarschuwing
Gevaar
Bronnen
Kopiëren
Gekopieerd
Doorgaan
Transcript tonen
Transcript verbergen
Je browser kan deze video niet afspelen.
Ondertitels
Naar afbeelding {n}
Afspelen
Pauzeren
Onthullen
Klik om te onthullen
Vergelijking voor / na
(geen cijfers opgegeven)
Schrijf hier wat je denkt…
Eigen gedachten
{len} / {min} tekens
Antwoord controleren
Opnieuw proberen
Goed!
Een deel klopt
Niet helemaal
Invullen
Koppelen
Sorteren
Vraag
Plek om in te vullen
— Kies —
Je antwoord…
Categorie
Koppel de onderdelen aan elkaar
Afbeelding om te koppelen
Omhoog
Omlaag
Kies alles wat klopt
Ja
Nee
Waar
Onwaar
Uitleg
{n} punten ten opzichte van de begintoets
Downloaden
Klik om om te draaien
Geen gegevens om te tonen
{kind} wordt getekend…
Diagram niet beschikbaar ({kind}).
{n} / {total} gevonden
Bedankt voor je reactie
`);
