/*
 * Holds the Czech wording of a short notice, which says itself that it is no licence agreement. It
 * is plain data: a title, an introduction and sections, each a pair of heading and text.
 */
import type { LicenceText } from '../licenceDocument';

export const cs: LicenceText = {
  title: 'Oznámení o licenci',
  introduction: 'Tento text slouží jen pro informaci. Není to licenční smlouva.',
  sections: [
    ['O softwaru', 'Tessivane je aplikace pro prohlížení a kontrolu 3D modelů průmyslových provozů a budov.'],
    [
      'Co se ukládá a kde',
      'Aplikace ukládá vaše modely, nastavení a stav přihlášení v tomto zařízení. Verze pro prohlížeč je uchovává v úložišti prohlížeče, neukládá žádné heslo a neodesílá tato data na žádný server. Vymazáním dat webu je odstraníte.',
    ],
    ['Vaše smlouva', 'Kdo tuto aplikaci šíří, nahradí toto oznámení vlastní licenční smlouvou.'],
  ],
};
