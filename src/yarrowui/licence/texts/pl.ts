/*
 * Supplies the Polish licence notice as a constant: title, disclaimer and three pairs of heading
 * and paragraph.
 */
import type { LicenceText } from '../licenceDocument';

/**
 * Position gives the strings in a section their role: the heading comes first and the paragraph
 * second.
 */
export const pl: LicenceText = {
  title: 'Informacja o licencji',
  introduction: 'Ten tekst ma wyłącznie charakter informacyjny. Nie jest umową licencyjną.',
  sections: [
    ['O oprogramowaniu', 'Tessivane to aplikacja do przeglądania i sprawdzania modeli 3D zakładów i budynków.'],
    [
      'Co jest zapisywane i gdzie',
      'Aplikacja przechowuje modele, ustawienia i stan logowania na tym urządzeniu. Wersja przeglądarkowa przechowuje je w pamięci przeglądarki, nie zapisuje hasła i nie wysyła tych danych na żaden serwer. Wyczyszczenie danych witryny je usuwa.',
    ],
    ['Twoja umowa', 'Podmiot rozpowszechniający tę aplikację zastępuje tę informację własną umową licencyjną.'],
  ],
};
