/*
 * Tables of operations for views that show a picture from a path or URL. A path goes to the region
 * together with its load options, and the region later reports through `OnPathSet`, which works
 * out from the region's source whether loading succeeded. The three entries share that callback
 * and the `paths` table, and differ in their region and extra operations.
 */
import type { FileView } from '../../images/FileView';
import type { LoadOptions } from '../../images/ImageLoadOptions';
import { invoke } from '../objectModel';
import { GetRegion } from './accessors';
import { forwardsTo, toRegion, toRegionIfOffered, withoutEffect } from './forwards';
import { type RegionCallbacks, widgetAdapter } from './widgetAdapter';

const callbacks: RegionCallbacks<FileView> = {
  /** The result goes straight to the public hooks: this host has no kinds of failure, and no pictures to cache. */
  OnPathSet(view) {
    const result = { id: 0 };
    // The slot carries no outcome, so the source decides: without one the load has failed,
    // otherwise its dimensions go to the success hook.
    const source = invoke<object | null>(GetRegion(view), 'GetSource');
    if (!source) return void view.OnPathSetFailure(result);
    const { width, height } = invoke<{ width: number; height: number }>(source, 'GetDimensions');
    view.OnPathSetSuccess({ ...result, width, height });
  },
};

/**
 * Fills in each option that is missing: a width of 40 alone gives preferredWidth 40,
 * preferredHeight 0 and ignoreViewDimensions false. Null options give 0, 0 and false.
 */
const toRegionWithOptions = forwardsTo(GetRegion, (path: string, options?: LoadOptions | null) => [
  path,
  {
    preferredHeight: options?.height ?? 0,
    ignoreViewDimensions: options?.ignoreViewDimensions ?? false,
    preferredWidth: options?.width ?? 0,
  },
]);

/**
 * The checks for a modified path return false for any path, as the host has no counterpart for
 * them.
 */
const paths = {
  ...toRegionWithOptions([], {
    _SetAbsolutePath: 'SetAbsolutePath',
    _SetAssetPath: 'SetAssetPath',
    _SetResourcePath: 'SetResourcePath',
    _SetURL: 'SetURL',
  }),
  ...withoutEffect(['_IsModifiedAbsolutePath', '_IsModifiedAssetPath', '_IsModifiedResourcePath'], false),
  ...withoutEffect(['_ImageObjectCache_ReleaseNativeObject']),
};

export const fileAdapters = {
  /** For a file region that the caller creates. No widget binds through it. */
  FileView: { ...widgetAdapter({ callbacks }), ...paths },

  ImageView: {
    ...widgetAdapter({ region: 'CompatImageView', callbacks }),
    ...paths,
    ...toRegionIfOffered(['SetImageStretchMode']),
    ...withoutEffect(['_CancelLoadingTask', '_ReleaseResources', '_ConsumeCachedSystemImageObject']),
    ...withoutEffect(['_ObtainSystemImageObject'], null),
  },

  IconView: { ...widgetAdapter({ region: 'CompatIconView', callbacks }), ...paths, ...toRegion(['SetIconColor']) },
};
