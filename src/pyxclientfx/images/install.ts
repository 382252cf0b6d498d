/*
 * Connects the image code to the framework: it declares the platform functions of the view
 * classes, then publishes the icon functions on `Utils` and the classes on `ui`.
 * `installFramework` runs it after the core, theming and views installers, and before text and
 * lists.
 */
import { publish, ui } from '../core/publishing/namespaces';
import { Utils } from '../core/Utils';
import { declareFileViewFunctions, FileView } from './FileView';
import { FileViewCaching } from './FileViewCaching';
import { declareIconViewFunctions, IconView } from './IconView';
import { ImageLoadOptions } from './ImageLoadOptions';
import { _ImageObjectCache } from './ImageObjectCache';
import { declareImageViewFunctions, ImageView } from './ImageView';
import { CreateResourceIconView, GetModelTypeIcon, GetModelTypeIconPath, GetStatusIcon } from './iconUtils';
import { AbsolutePath } from './paths/AbsolutePath';
import { AssetPath } from './paths/AssetPath';
import { GetIconResourcePath } from './paths/GetIconResourcePath';
import { Path } from './paths/Path';
import { PlatformAssetPath } from './paths/PlatformAssetPath';
import { PlatformResourcePath } from './paths/PlatformResourcePath';
import { ResourcePath } from './paths/ResourcePath';
import { URL } from './paths/URL';

export function installImages(): void {
  declareFileViewFunctions();
  declareIconViewFunctions();
  declareImageViewFunctions();
  // The declaration of these names in `iconUtils` gives them types but no values. Without this
  // call, `Utils.GetStatusIcon` would still compile but be missing at run time.
  publish(Utils, { CreateResourceIconView, GetStatusIcon, GetModelTypeIconPath, GetModelTypeIcon });
  publish(ui, {
    _ImageObjectCache,
    AbsolutePath,
    AssetPath,
    FileView,
    FileViewCaching,
    GetIconResourcePath,
    IconView,
    ImageLoadOptions,
    ImageView,
    Path,
    PlatformAssetPath,
    PlatformResourcePath,
    ResourcePath,
    URL,
  });
}
