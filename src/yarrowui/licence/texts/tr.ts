/*
 * Supplies the Turkish licence notice as a constant: a title, a disclaimer and three sections of
 * heading and paragraph.
 */
import type { LicenceText } from '../licenceDocument';

/**
 * The storage section separates the app, which keeps data on the device, from the browser version,
 * which uses browser storage.
 */
export const tr: LicenceText = {
  title: 'Lisans Bildirimi',
  introduction: 'Bu metin yalnızca bilgi amaçlıdır. Bir lisans sözleşmesi değildir.',
  sections: [
    [
      'Yazılım hakkında',
      'Tessivane, tesis ve binaların 3B modellerini görüntülemek ve incelemek için bir uygulamadır.',
    ],
    [
      'Neler, nerede saklanır',
      'Uygulama modellerinizi, ayarlarınızı ve oturum durumunuzu bu cihazda saklar. Tarayıcı sürümü bunları tarayıcının depolama alanında tutar, parola saklamaz ve bu verileri hiçbir sunucuya göndermez. Site verilerini temizlediğinizde bunlar silinir.',
    ],
    ['Sözleşmeniz', 'Bu uygulamayı dağıtan taraf, bu bildirimi kendi lisans sözleşmesiyle değiştirir.'],
  ],
};
