/*
 * Makes the model picker available to pages: publishes its classes, enum and addresses, loads its
 * texts and prepares its thumbnail cache.
 */
import { promptRequests } from '../../pyxclientfx/core/bridge/hostMistakes';
import { publish } from '../../pyxclientfx/core/publishing/namespaces';
import { uiContext } from '../core/uiContext';
import { YarrowUi } from '../YarrowUi';
import { earlierEditionUrls } from './failureAlerts';
import { ProjectPickerSortBy } from './modelSorting';
import { pickerStrings } from './strings';
import { YarrowUiProjectPicker } from './YarrowUiProjectPicker';
import { YarrowUiProjectPickerSortButton } from './YarrowUiProjectPickerSortButton';

export function installModelPicker(): void {
  publish(globalThis, { YarrowUiProjectPicker, YarrowUiProjectPickerSortButton });
  publish(YarrowUi, { earlierEditionUrls });
  publish(YarrowUi.enums, { ProjectPickerSortBy });
  pickerStrings.Load();
  promptRequests.add('KelvraCache.Query.OpenProject');
  // The flag is set before the cache is cleared; on Android it is false, so pickers there start
  // with thumbnail caching off.
  YarrowUiProjectPicker.CacheThumbnails = !uiContext().IsAndroidPlatform();
  YarrowUiProjectPicker.ClearThumbnailCache();
}
