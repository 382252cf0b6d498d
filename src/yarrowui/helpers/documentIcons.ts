/** File name endings, in lower case, by the type of icon that they get. */
type DocumentTypes = Readonly<Record<string, readonly string[]>>;

export const DOCUMENT_TYPES: DocumentTypes = {
  word: ['.doc', '.docx'],
  excel: ['.xls', '.xlsx'],
  powerpoint: ['.ppt', '.pptx'],
  pdf: ['.pdf'],
  image: ['.jpg', '.png', '.gif', '.jp2', '.tga', '.tif', '.bmp'],
  qorv: ['.qorv'],
  package: ['.qorp'],
  kelvra: ['.kelvra', '.ipyxdb'],
  plotwright: ['.pyx'],
  qors: ['.qors'],
  video: ['.wmv', '.avi', '.mp4', '.mov'],
};

/** The first size is the default. */
const ICON_SIZES = [32, 64, 128];

export function findDocumentIcon(types: DocumentTypes, fileName?: string | null, size?: number): string {
  const name = (fileName ?? '').toLowerCase();
  const type = Object.keys(types).find((key) => types[key].some((ending) => name.endsWith(ending))) ?? 'generic';
  return `document${type}_${ICON_SIZES.find((known) => known === size) ?? ICON_SIZES[0]}.png`;
}
