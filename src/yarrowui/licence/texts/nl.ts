/*
 * Supplies the Dutch licence notice as a constant, with each section given as a heading and one
 * paragraph.
 */
import type { LicenceText } from '../licenceDocument';

/**
 * The second section promises that the browser version stores no password, so a change to what is
 * stored makes this text untrue.
 */
export const nl: LicenceText = {
  title: 'Licentiemededeling',
  introduction: 'Deze tekst is alleen ter informatie. Het is geen licentieovereenkomst.',
  sections: [
    [
      'Over de software',
      'Tessivane is een app om 3D-modellen van installaties en gebouwen te bekijken en te beoordelen.',
    ],
    [
      'Wat er wordt opgeslagen, en waar',
      'De app bewaart uw modellen, instellingen en aanmeldstatus op dit apparaat. De browserversie bewaart ze in de opslag van de browser, slaat geen wachtwoord op en stuurt deze gegevens niet naar een server. Als u de sitegegevens wist, worden ze verwijderd.',
    ],
    ['Uw overeenkomst', 'Wie deze app verspreidt, vervangt deze mededeling door een eigen licentieovereenkomst.'],
  ],
};
