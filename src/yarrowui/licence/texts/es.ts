/*
 * Holds the Spanish wording of the notice as plain data. The order of the array is the order of
 * the sections, and within each pair the heading comes first and its text second.
 */
import type { LicenceText } from '../licenceDocument';

export const es: LicenceText = {
  title: 'Aviso de licencia',
  introduction: 'Este texto es solo informativo. No es un contrato de licencia.',
  sections: [
    ['Acerca del software', 'Tessivane es una aplicación para ver y revisar modelos 3D de plantas y edificios.'],
    [
      'Qué se guarda y dónde',
      'La aplicación guarda sus modelos, sus ajustes y su estado de sesión en este dispositivo. La versión para navegador los conserva en el almacenamiento del navegador, no guarda ninguna contraseña y no envía estos datos a ningún servidor. Al borrar los datos del sitio se eliminan.',
    ],
    ['Su contrato', 'Quien distribuya esta aplicación sustituye este aviso por su propio contrato de licencia.'],
  ],
};
