/*
 * Maps a fixed set of literal image names to icon files and answers null to every other image
 * request.
 */
import type { Path } from '../../../pyxclientfx/images/paths/Path';
import { ResourcePath } from '../../../pyxclientfx/images/paths/ResourcePath';
import type { IImageProvider } from '../../../pyxclientfx/presentation/images/IImageProvider';

/**
 * Keys are matched exactly, including case: 'Category' finds levels_models.png, but 'CATEGORY'
 * finds nothing.
 */
const LITERAL_ICONS = new Map([
  ['GENASSEM', 'gen_assembly.png'],
  ['GENPART', 'gen_part.png'],
  ['ORGANIZER', 'gen_folder.png'],
  ['MODEL', 'model.png'],
  ['Category', 'levels_models.png'],
]);

/** Supplies the icons of assemblies, parts, folders, models and categories, and leaves the rest to other providers. */
export class ComponentImageProvider implements IImageProvider {
  GetLiteralImagePath(imageName: string): Path | null {
    // An unlisted name gives undefined here, which the next line turns into the null that the
    // return type demands.
    const icon = LITERAL_ICONS.get(imageName);
    return icon ? new ResourcePath(icon) : null;
  }

  GetQxInstanceImagePath(): null {
    return null;
  }

  GetQxClassImagePath(): null {
    return null;
  }

  GetQxRelationshipClassImagePath(): null {
    return null;
  }

  GetQxPropertyImagePath(): null {
    return null;
  }
}
