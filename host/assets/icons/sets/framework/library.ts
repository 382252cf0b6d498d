/*
 * Holds the arrows of context menus and the icons for downloads, folders and document types. The
 * arrows are plain triangles made by `shape`, in boxes of 8 by 16 or 16 by 8. The document types
 * are lucide icons passed through `padded`, which shrinks them and thins their lines.
 */
import {
  Box,
  Download,
  DraftingCompass,
  File,
  FileBox,
  FileCog,
  FileImage,
  FilePlay,
  FileSpreadsheet,
  FileText,
  FileType,
  Folder,
  Package,
  Presentation,
} from 'lucide';
import type { Drawing, IconSet } from '../../IconSet';
import { padded } from '../../padded';

/**
 * The path has no fill of its own, so it is painted in the SVG default, black. It must stay within
 * the given width and height, or it is cut off.
 */
function shape(width: number, height: number, path: string): Drawing {
  return { width, height, content: `<path d="${path}"/>` };
}

export const icons: IconSet = {
  context_menu_left_arrow: shape(8, 16, 'M8 0V16L0 8Z'),
  context_menu_right_arrow: shape(8, 16, 'M0 0V16L8 8Z'),
  context_menu_up_arrow: shape(16, 8, 'M0 8H16L8 0Z'),
  context_menu_down_arrow: shape(16, 8, 'M0 0H16L8 8Z'),

  download_light: Download,
  document_light: Folder,
  documentword: padded(FileText),
  documentexcel: padded(FileSpreadsheet),
  documentpowerpoint: padded(Presentation),
  documentpdf: padded(FileType),
  documentimage: padded(FileImage),
  documentqorv: padded(FileBox),
  documentpackage: padded(Package),
  documentkelvra: padded(Box),
  documentplotwright: padded(DraftingCompass),
  documentqors: padded(FileCog),
  documentvideo: padded(FilePlay),
  documentgeneric: padded(File),
};
