import { GetIconForFile } from '../../yarrowui/helpers/files';
import { GetRightPaneTopMargin, RemoveFileProtocolPrefix } from './theme/UiUtils';

/** Like `UiUtils`, except that its document icons are those of the library's table. */
export const TessivaneUiUtils = { RemoveFileProtocolPrefix, GetIconForFile, GetRightPaneTopMargin };
