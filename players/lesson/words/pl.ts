import { inOrder } from './inOrder.ts';

export const pl = inOrder(`
Przejdź do treści lekcji
Pokaż lub ukryj nawigację
Nawigacja lekcji
Zamknij nawigację
Spis treści
Okładka
Część {n}: {title}
Część {n} z {total}: {title}
Część {n} z {total}
Przejdź do części {n}
Wstecz
Dalej
Przejdź dalej do: {title}
min
część
części
Autor
Organizacja
Czas trwania
Quiz
Ta część nie ma jeszcze treści.
Pozostało {n} pytanie
Pozostałe pytania: {n}
, aby kontynuować
Ukończono
Lekcja ukończona
Pomiń
Pozostały czas
Czytany tekst tej części
Odtwórz czytany tekst
Wstrzymaj czytany tekst
Czytaj więcej →
Zamknij
Certyfikat ukończenia
Niniejszym zaświadcza się, że
Uczestnik
ukończył(a) z powodzeniem
Wynik końcowy
Wystawione przez
Data
Pobierz PDF
Informacja
Wskazówka
Uwaga
Niebezpieczeństwo
Źródła
Kopiuj
Skopiowano
Kontynuuj
Pokaż transkrypcję
Ukryj transkrypcję
Twoja przeglądarka nie może odtworzyć tego filmu.
Napisy
Przejdź do obrazu {n}
Odtwórz
Wstrzymaj
Odkryj
Kliknij, aby odkryć
Porównanie przed / po
(nie podano liczb)
Tutaj zapisz swoje przemyślenia…
Własne przemyślenia
{len} / {min} znaków
Sprawdź odpowiedź
Spróbuj ponownie
Dobrze!
Część jest dobrze
Niezupełnie
Uzupełnij
Dopasuj
Uporządkuj
Pytanie
Luka do uzupełnienia
— Wybierz —
Twoja odpowiedź…
Kategoria
Dopasuj do siebie elementy
Obraz do dopasowania
Przesuń w górę
Przesuń w dół
Wybierz wszystkie poprawne odpowiedzi
Tak
Nie
Prawda
Fałsz
Wyjaśnienie
{n} pkt w porównaniu z testem wstępnym
Pobierz
Kliknij, aby odwrócić
Brak danych do wyświetlenia
Rysowanie: {kind}…
Diagram niedostępny ({kind}).
Znaleziono {n} / {total}
Dziękujemy za opinię
`);
