import { inOrder } from './inOrder.ts';

export const sv = inOrder(`
Gå till lektionens innehåll
Visa eller dölj navigering
Lektionens navigering
Stäng navigeringen
Innehållsförteckning
Omslag
Avsnitt {n}: {title}
Avsnitt {n} av {total}: {title}
Avsnitt {n} av {total}
Gå till avsnitt {n}
Föregående
Nästa
Fortsätt till: {title}
min
avsnitt
avsnitt
Författare
Organisation
Längd
Quiz
Det här avsnittet har inget innehåll ännu.
{n} fråga kvar
{n} frågor kvar
 för att fortsätta
Klart
Lektionen är klar
Hoppa över
Återstående tid
Uppläsning av avsnittet
Spela upp uppläsningen
Pausa uppläsningen
Läs mer →
Stäng
Kursintyg
Härmed intygas att
Deltagare
har slutfört
Slutresultat
Utfärdat av
Datum
Ladda ner PDF
Info
Tips
Varning
Fara
Källor
Kopiera
Kopierat
Fortsätt
Visa utskrift
Dölj utskrift
Din webbläsare kan inte spela upp den här videon.
Undertexter
Gå till bild {n}
Spela upp
Pausa
Visa svaret
Klicka för att visa
Jämförelse före / efter
(inga siffror angivna)
Skriv dina tankar här…
Egna tankar
{len} / {min} tecken
Kontrollera svaret
Försök igen
Rätt!
En del är rätt
Inte riktigt
Fyll i
Para ihop
Sortera
Fråga
Lucka att fylla i
— Välj —
Ditt svar…
Kategori
Para ihop delarna
Bild att para ihop
Flytta upp
Flytta ner
Välj alla rätta svar
Ja
Nej
Sant
Falskt
Förklaring
{n} poäng jämfört med förtestet
Ladda ner
Klicka för att vända
Inga data att visa
Ritar {kind}…
Diagrammet kan inte visas ({kind}).
{n} / {total} hittade
Tack för dina synpunkter
`);
