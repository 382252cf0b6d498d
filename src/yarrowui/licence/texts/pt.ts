/*
 * Supplies the Portuguese licence notice as a constant, made of a title, an introduction and three
 * titled paragraphs.
 */
import type { LicenceText } from '../licenceDocument';

/**
 * The wording is Brazilian (“aplicativo”, not “aplicação”), so edits should keep to that variant
 * although the name is just `pt`.
 */
export const pt: LicenceText = {
  title: 'Aviso de licença',
  introduction: 'Este texto é apenas informativo. Não é um contrato de licença.',
  sections: [
    [
      'Sobre o software',
      'O Tessivane é um aplicativo para visualizar e revisar modelos 3D de instalações industriais e edifícios.',
    ],
    [
      'O que é armazenado, e onde',
      'O aplicativo mantém seus modelos, configurações e estado de login neste dispositivo. A versão para navegador os mantém no armazenamento do navegador, não guarda nenhuma senha e não envia esses dados a nenhum servidor. Limpar os dados do site os remove.',
    ],
    ['Seu contrato', 'Quem distribui este aplicativo substitui este aviso pelo seu próprio contrato de licença.'],
  ],
};
