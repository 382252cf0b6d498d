import type { Path } from '../../images/paths/Path';
import { PlatformResourcePath } from '../../images/paths/PlatformResourcePath';
import type { IImageProvider } from './IImageProvider';

/** Has one general icon for each kind of image, for the ids that no other provider knows. */
export class DefaultQxImageProvider implements IImageProvider {
  static readonly s_prefix = 'presentation/';

  GetLiteralImagePath(): Path {
    return pathOf('qxinstance_24.png');
  }

  GetQxInstanceImagePath(): Path {
    return pathOf('qxinstance_24.png');
  }

  GetQxClassImagePath(): Path {
    return pathOf('qxclass_24.png');
  }

  GetQxRelationshipClassImagePath(): Path {
    return pathOf('qxrelationshipclass_24.png');
  }

  GetQxPropertyImagePath(): Path {
    return pathOf('qxproperty_24.png');
  }
}

function pathOf(fileName: string): Path {
  return new PlatformResourcePath(DefaultQxImageProvider.s_prefix + fileName);
}
