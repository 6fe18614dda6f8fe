import { inOrder } from './inOrder.ts';

export const ms = inOrder(`
Terus ke isi pelajaran
Tunjukkan atau sembunyikan navigasi
Navigasi pelajaran
Tutup navigasi
Isi kandungan
Kulit
Bahagian {n}: {title}
Bahagian {n} daripada {total}: {title}
Bahagian {n} daripada {total}
Pergi ke bahagian {n}
Sebelumnya
Seterusnya
Teruskan ke: {title}
min
bahagian
bahagian
Pengarang
Organisasi
Tempoh
Kuiz
Bahagian ini belum ada isi.
{n} soalan lagi
{n} soalan lagi
 untuk meneruskan
Selesai
Pelajaran selesai
Langkau
Masa yang tinggal
Bacaan bahagian
Mainkan bacaan
Jeda bacaan
Baca lagi →
Tutup
Sijil Tamat
Dengan ini disahkan bahawa
Peserta
telah berjaya menamatkan
Markah akhir
Dikeluarkan oleh
Tarikh
Muat turun PDF
Maklumat
Petua
Amaran
Bahaya
Sumber
Salin
Disalin
Teruskan
Tunjukkan transkrip
Sembunyikan transkrip
Pelayar anda tidak dapat memainkan video ini.
Sari kata
Pergi ke gambar {n}
Mainkan
Jeda
Dedahkan
Klik untuk mendedahkan
Perbandingan sebelum / selepas
(tiada angka diberikan)
Tulis renungan anda di sini…
Renungan peribadi
{len} / {min} aksara
Semak jawapan
Cuba lagi
Betul!
Sebahagiannya betul
Belum tepat
Isi
Padankan
Susun
Soalan
Tempat untuk diisi
— Pilih —
Jawapan anda…
Kategori
Padankan yang sepadan
Gambar untuk dipadankan
Alih ke atas
Alih ke bawah
Pilih semua yang betul
Ya
Tidak
Benar
Palsu
Penerangan
{n} mata berbanding ujian awal
Muat turun
Klik untuk membalikkan
Tiada data untuk ditunjukkan
Melukis {kind}…
Rajah tidak tersedia ({kind}).
{n} / {total} ditemui
Terima kasih atas maklum balas anda
`);
