/*
 * Supplies the French licence notice as plain data, with no logic: title, introduction, then pairs
 * of heading and paragraph.
 */
import type { LicenceText } from '../licenceDocument';

/**
 * The apostrophes are typographic (’), so they need no escaping inside the single-quoted strings;
 * a straight one would end the string.
 */
export const fr: LicenceText = {
  title: 'Avis de licence',
  introduction: 'Ce texte est fourni à titre d’information. Ce n’est pas un contrat de licence.',
  sections: [
    [
      'À propos du logiciel',
      'Tessivane est une application de visualisation et de revue de modèles 3D d’usines et de bâtiments.',
    ],
    [
      'Ce qui est enregistré, et où',
      'L’application conserve vos modèles, vos réglages et votre état de connexion sur cet appareil. La version pour navigateur les conserve dans le stockage du navigateur, n’enregistre aucun mot de passe et n’envoie aucune de ces données à un serveur. Effacer les données du site les supprime.',
    ],
    ['Votre contrat', 'Quiconque distribue cette application remplace cet avis par son propre contrat de licence.'],
  ],
};
