import { inOrder } from './inOrder.ts';

export const ro = inOrder(`
Mergi la conținutul lecției
Arată sau ascunde navigarea
Navigarea lecției
Închide navigarea
Cuprins
Copertă
Secțiunea {n}: {title}
Secțiunea {n} din {total}: {title}
Secțiunea {n} din {total}
Mergi la secțiunea {n}
Înapoi
Înainte
Continuă cu: {title}
min
secțiune
secțiuni
Autor
Organizație
Durată
Test
Această secțiune nu are încă niciun conținut.
A rămas {n} întrebare
Întrebări rămase: {n}
 pentru a continua
Finalizat
Lecție finalizată
Omite
Timp rămas
Textul citit al secțiunii
Redă textul citit
Oprește textul citit
Citește mai mult →
Închide
Certificat de absolvire
Prin prezenta se certifică faptul că
Cursant
a finalizat cu succes
Scor final
Eliberat de
Data
Descarcă PDF
Informație
Sfat
Atenție
Pericol
Surse
Copiază
Copiat
Continuă
Arată transcrierea
Ascunde transcrierea
Browserul tău nu poate reda acest videoclip.
Subtitrări
Mergi la imaginea {n}
Redă
Pauză
Dezvăluie
Clic pentru a dezvălui
Comparație înainte / după
(nu s-au indicat cifre)
Scrie aici ce gândești…
Reflecție personală
{len} / {min} caractere
Verifică răspunsul
Încearcă din nou
Corect!
Unele sunt corecte
Nu chiar
Completează
Potrivește
Ordonează
Întrebare
Spațiu de completat
— Alege —
Răspunsul tău…
Categorie
Potrivește elementele
Imagine de potrivit
Mută în sus
Mută în jos
Alege toate răspunsurile corecte
Da
Nu
Adevărat
Fals
Explicație
{n} puncte față de testul inițial
Descarcă
Clic pentru a întoarce
Nu există date de afișat
Se desenează {kind}…
Diagramă indisponibilă ({kind}).
{n} / {total} găsite
Mulțumim pentru părere
`);
