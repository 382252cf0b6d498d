/*
 * Holds the Finnish wording of the licence notice: a title, an introduction and three sections,
 * each a heading followed by its paragraph.
 */
import type { LicenceText } from '../licenceDocument';

/**
 * The introduction denies being an agreement, and the last section says the distributor puts its
 * own in place.
 */
export const fi: LicenceText = {
  title: 'Lisenssi-ilmoitus',
  introduction: 'Tämä teksti on vain tiedoksi. Se ei ole lisenssisopimus.',
  sections: [
    ['Tietoja ohjelmistosta', 'Tessivane on sovellus laitosten ja rakennusten 3D-mallien katseluun ja tarkastamiseen.'],
    [
      'Mitä tallennetaan ja minne',
      'Sovellus säilyttää mallisi, asetuksesi ja kirjautumistilasi tällä laitteella. Selainversio säilyttää ne selaimen tallennustilassa, ei tallenna salasanaa eikä lähetä näitä tietoja palvelimelle. Sivuston tietojen tyhjentäminen poistaa ne.',
    ],
    ['Sopimuksesi', 'Sovelluksen jakelija korvaa tämän ilmoituksen omalla lisenssisopimuksellaan.'],
  ],
};
