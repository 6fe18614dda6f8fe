import { inOrder } from './inOrder.ts';

export const id = inOrder(`
Langsung ke isi pelajaran
Tampilkan atau sembunyikan navigasi
Navigasi pelajaran
Tutup navigasi
Daftar isi
Sampul
Bagian {n}: {title}
Bagian {n} dari {total}: {title}
Bagian {n} dari {total}
Buka bagian {n}
Sebelumnya
Berikutnya
Lanjut ke: {title}
mnt
bagian
bagian
Penulis
Organisasi
Durasi
Kuis
Bagian ini belum ada isinya.
{n} pertanyaan tersisa
{n} pertanyaan tersisa
 untuk melanjutkan
Selesai
Pelajaran selesai
Lewati
Sisa waktu
Narasi bagian
Putar narasi
Jeda narasi
Baca selengkapnya →
Tutup
Sertifikat Kelulusan
Dengan ini dinyatakan bahwa
Peserta
telah berhasil menyelesaikan
Nilai akhir
Diterbitkan oleh
Tanggal
Unduh PDF
Info
Saran
Peringatan
Bahaya
Sumber
Salin
Tersalin
Lanjutkan
Tampilkan transkrip
Sembunyikan transkrip
Peramban Anda tidak dapat memutar video ini.
Takarir
Buka gambar {n}
Putar
Jeda
Ungkap
Klik untuk mengungkap
Perbandingan sebelum / sesudah
(tidak ada angka)
Tulis renungan Anda di sini…
Renungan pribadi
{len} / {min} karakter
Periksa jawaban
Coba lagi
Benar!
Sebagian benar
Belum tepat
Isi
Pasangkan
Urutkan
Pertanyaan
Tempat untuk diisi
— Pilih —
Jawaban Anda…
Kategori
Pasangkan yang sesuai
Gambar untuk dipasangkan
Pindah ke atas
Pindah ke bawah
Pilih semua yang benar
Ya
Tidak
Benar
Salah
Penjelasan
{n} poin dibanding tes awal
Unduh
Klik untuk membalik
Tidak ada data untuk ditampilkan
Menggambar {kind}…
Diagram tidak tersedia ({kind}).
{n} / {total} ditemukan
Terima kasih atas masukan Anda
`);
