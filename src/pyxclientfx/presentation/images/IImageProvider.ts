import type { Path } from '../../images/paths/Path';

/** Supplies the icons of nodes and content items. Each method returns null to leave the choice to other providers. */
export interface IImageProvider {
  GetLiteralImagePath(imageName: string): Path | null;
  GetQxInstanceImagePath(schemaName: string, className: string): Path | null;
  GetQxClassImagePath(schemaName: string, className: string): Path | null;
  GetQxRelationshipClassImagePath(schemaName: string, className: string): Path | null;
  GetQxPropertyImagePath(schemaName: string, className: string, propertyName: string): Path | null;
}
