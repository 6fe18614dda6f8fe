import { inOrder } from './inOrder.ts';

export const tr = inOrder(`
Ders içeriğine geç
Gezinmeyi göster veya gizle
Ders gezinmesi
Gezinmeyi kapat
İçindekiler
Kapak
Bölüm {n}: {title}
Bölüm {n} / {total}: {title}
Bölüm {n} / {total}
{n}. bölüme git
Önceki
Sonraki
Şununla devam et: {title}
dk
bölüm
bölümler
Yazar
Kuruluş
Süre
Test
Bu bölümde henüz içerik yok.
{n} soru kaldı
{n} soru kaldı
 devam etmek için
Tamamlandı
Ders tamamlandı
Atla
Kalan süre
Bölümün seslendirmesi
Seslendirmeyi oynat
Seslendirmeyi duraklat
Devamını oku →
Kapat
Tamamlama Belgesi
Bu belge şunu onaylar:
Öğrenci
başarıyla tamamladı:
Son puan
Veren
Tarih
PDF indir
Bilgi
İpucu
Uyarı
Tehlike
Kaynaklar
Kopyala
Kopyalandı
Devam et
Metni göster
Metni gizle
Tarayıcın bu videoyu oynatamıyor.
Altyazılar
{n}. görsele git
Oynat
Duraklat
Göster
Göstermek için tıkla
Önce / sonra karşılaştırması
(sayı verilmedi)
Düşüncelerini buraya yaz…
Kişisel düşünceler
{len} / {min} karakter
Yanıtı kontrol et
Yeniden dene
Doğru!
Bir kısmı doğru
Tam değil
Doldur
Eşleştir
Sırala
Soru
Doldurulacak boşluk
— Seç —
Yanıtın…
Kategori
Öğeleri eşleştir
Eşleştirilecek görsel
Yukarı taşı
Aşağı taşı
Doğru olanların hepsini seç
Evet
Hayır
Doğru
Yanlış
Açıklama
Ön teste göre {n} puan
İndir
Çevirmek için tıkla
Gösterilecek veri yok
{kind} çiziliyor…
Diyagram gösterilemiyor ({kind}).
{n} / {total} bulundu
Görüşün için teşekkürler
`);
